import type { TitleAttributes } from '#data/player/PlayerProxy';
import { Language } from '#framework/Language';

/** List row with a bonus that player titles give: the name of the attribute, and a text such as "+5 +10%". */
export interface TitleAttributeRow {
  readonly name: string;
  readonly text: string;
}

const NAMES: Readonly<Record<keyof TitleAttributes, () => string>> = {
  minAtk: () => Language.p336,
  maxAtk: () => Language.p337,
  minHp: () => Language.p338,
  maxHp: () => Language.p339,
  operate: () => Language.p404,
};

/** Creates list rows for the bonuses of player titles. Skips attributes without a bonus, unless `withZeros` is set. */
export function titleAttributeRows(
  attributes: { readonly [K in keyof TitleAttributes]: readonly number[] },
  withZeros = false,
): TitleAttributeRow[] {
  return Object.entries(NAMES).flatMap(([key, name]) => {
    const [value = 0, ratio = 0] = attributes[key as keyof TitleAttributes];
    const parts = [value || (withZeros && !ratio) ? `+${value}` : '', ratio ? `+${ratio / 100}%` : ''].filter(Boolean);
    return parts.length > 0 ? { name: name(), text: parts.join(' ') } : [];
  });
}
