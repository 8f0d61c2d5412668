import type { featureTexts } from '#ui/featureTexts';
import { texts } from '#ui/texts';
import { joinTexts } from './joinTexts';

/** The texts of the interface. Read one when it is shown: a language or an edition may replace it at start-up. */
export const Language = joinTexts(texts) as typeof texts & typeof featureTexts;

/** Keys that hold one text. */
export type TextKey = {
  [K in keyof typeof Language]: (typeof Language)[K] extends string ? K : never;
}[keyof typeof Language];

/** Most texts come with the features, while the login window stands. What a language has replaced by then stays. */
export function addTexts(more: object, to: object = Language): void {
  for (const [key, text] of Object.entries(more)) {
    const known: unknown = to[key as keyof typeof to];
    if (known === undefined) Object.assign(to, { [key]: text });
    else if (typeof known === 'object') addTexts(text, known!);
  }
}
