import { eAttributeType } from '#framework/enums/talents';

// What cells of many tables are made of.

export const {
  operate: OPERATE,
  minAtk: MIN_ATK,
  maxAtk: MAX_ATK,
  minHp: MIN_HP,
  maxHp: MAX_HP,
  crit: CRIT,
  def: DEF,
} = eAttributeType;

/** So many of an item, as a price or a reward. */
export const item = (id: number, count: number): string => `1_${id}_${count}`;
/** Several at once: `items([DIAMONDS, 60], [FOOD, 1])`. */
export const items = (...goods: readonly (readonly [id: number, count: number])[]): string =>
  goods.map(([id, count]) => item(id, count)).join();

export const range = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, i) => from + i);

/** What raises attributes by ten-thousandths. */
export const rates = (types: readonly number[], ratio: number): number[][] => types.map((type) => [type, 0, ratio]);
/** What grows with a partner. */
export const SCALED = [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP];

/** The skill of leading a shop well, by its number; 0 for whoever leads all alike. */
export const shopSkill = (shop: number): number => 1330 + (shop || 6);
