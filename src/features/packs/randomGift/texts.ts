/** Texts for the daily gift after a payment. */
export const randomGiftTexts = {
  m85: 'MM月dd日',
} as const;
