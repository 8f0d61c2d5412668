import { Language } from '#framework/Language';

type Texts = { readonly [K in keyof typeof Language]?: (typeof Language)[K] };

/** Korean and Vietnamese interface texts, by the keys of `Language`. Not translated yet. */
export const LanguageKr: Texts = {};
export const LanguageVn: Texts = {};

/** Replaces texts in `from` with their translations in `texts`. Texts without a translation stay unchanged. */
export function applyTranslation(texts: Texts, from: object = Language): void {
  for (const [key, text] of Object.entries(texts)) {
    const old = from[key as keyof typeof from] as unknown;
    if (isGroup(text) && isGroup(old)) applyTranslation(text as Texts, old);
    else if (text !== '' && text !== undefined) Object.assign(from, { [key]: text });
  }
}

const isGroup = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
