import { texts } from '#ui/texts';

/** The texts of the interface. Read one when it is shown: a language or an edition may replace it at start-up. */
export const Language = texts;

/** Keys that hold one text. */
export type TextKey = { [K in keyof typeof texts]: (typeof texts)[K] extends string ? K : never }[keyof typeof texts];
