import { eAttributeType } from '#framework/enums/talents';

// Attribute ids and cell formats for the scripts that generate design tables

export const {
  operate: OPERATE,
  minAtk: MIN_ATK,
  maxAtk: MAX_ATK,
  minHp: MIN_HP,
  maxHp: MAX_HP,
  crit: CRIT,
  def: DEF,
} = eAttributeType;

/** Formats an amount of an item as a price or reward, such as "1_100001_5". */
export const item = (id: number, count: number): string => `1_${id}_${count}`;
/** Formats several amounts as one price or reward: `items([DIAMONDS, 60], [FOOD, 1])`. */
export const items = (...goods: readonly (readonly [id: number, count: number])[]): string =>
  goods.map(([id, count]) => item(id, count)).join();

/** Integers from `from` to `to`, including both. */
export const range = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, i) => from + i);

/** Creates a percentage bonus for each given attribute. `ratio` is in ten-thousandths: 500 = 5%. */
export const rateBonuses = (types: readonly number[], ratio: number): number[][] =>
  types.map((type) => [type, 0, ratio]);
/** Attributes of a partner that rise with two kinds of upgrades: stars and star maps. */
export const GROWING_ATTRIBUTES = [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP];

/** Id of the partner skill that raises the income of a shop (1 to 5), or of all shops (0). */
export const shopSkillId = (shop: number): number => 1330 + (shop || 6);
/** Id of the skill with which the rarest partners raise their attribute `OPERATE`, which increases shop income. */
export const OPERATE_SKILL = 1337;
