import { Language } from '#framework/Language';

type Texts = { readonly [K in keyof typeof Language]?: (typeof Language)[K] };

/** What the interface says in Korean and Vietnamese, under the keys of `Language`; still to be translated. */
export const LanguageKr: Texts = {};
export const LanguageVn: Texts = {};

/** From now on the interface speaks these. Where one is missing, the old one stays. */
export function redirect(texts: Texts, from: object = Language): void {
  for (const [key, text] of Object.entries(texts)) {
    const old = from[key as keyof typeof from] as unknown;
    if (isGroup(text) && isGroup(old)) redirect(text as Texts, old);
    else if (text !== '' && text !== undefined) Object.assign(from, { [key]: text });
  }
}

const isGroup = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
