import type { featureTexts } from '#ui/featureTexts';
import { texts } from '#ui/texts';
import { joinTexts } from './joinTexts';

/** Interface texts by key. Read a text only when it is shown: a translation may replace it at start-up. */
export const Language = joinTexts(texts) as typeof texts & typeof featureTexts;

/** Keys of `Language` that hold a single text, not a group or a list. */
export type TextKey = {
  [K in keyof typeof Language]: (typeof Language)[K] extends string ? K : never;
}[keyof typeof Language];

/** Adds the texts of game features to `Language`. Existing keys keep their text, which may be a translation. */
export function addTexts(more: object, to: object = Language): void {
  for (const [key, text] of Object.entries(more)) {
    const known: unknown = to[key as keyof typeof to];
    if (known === undefined) Object.assign(to, { [key]: text });
    else if (typeof known === 'object') addTexts(text, known!);
  }
}
