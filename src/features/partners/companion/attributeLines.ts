import { type AttributeType, groupOf } from '#features/partners/fight/AttributeRules';
import { attributeText, shortNameOf } from '#features/partners/fight/attributes';
import { eAttributeType } from '#framework/enums/talents';
import { MathUtil } from '#framework/util/MathUtil';
import type { Fact } from '#kit/cell/FactCard';

type Values = ReadonlyMap<AttributeType, number>;

/** One attribute with what it is now and what the next step adds; ranges are one, with both their ends where these differ. */
export interface AttributeLine {
  readonly type: AttributeType;
  readonly name: string;
  readonly value: string;
  /** Nothing where nothing is gained. */
  readonly gain: string;
}

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def } = eAttributeType;
const LOWER: Readonly<Record<number, AttributeType>> = { [maxAtk]: minAtk, [maxHp]: minHp };
const LOWER_ENDS: readonly number[] = Object.values(LOWER);
const ICONS: Readonly<Record<number, string>> = {
  [operate]: 'chart',
  [minAtk]: 'chat',
  [maxAtk]: 'chat',
  [minHp]: 'tea',
  [maxHp]: 'tea',
  [crit]: 'brush',
  [def]: 'shield',
};

export const attributeIcon = (type: number): string => `ui/kit/icon/${ICONS[type] ?? 'medal'}.png`;

function textOf(type: AttributeType, values: readonly number[]): string {
  const texts = values.map((value) =>
    groupOf(type) === 'ratio' ? attributeText(type, value / 10_000) : MathUtil.brief(value),
  );
  return [...new Set(texts)].join('-');
}

/** In the order of the attributes, without what is nothing. */
export function attributeLines(now: Values, next?: Values): AttributeLine[] {
  return [...now].flatMap(([type, value]) => {
    if (value === 0 || LOWER_ENDS.includes(type)) return [];
    const lower = LOWER[type];
    const ends = lower ? [lower, type] : [type];
    const gains = ends.map((end) => (next?.get(end) ?? 0) - now.get(end)!);
    return {
      type,
      name: shortNameOf(type),
      value: textOf(
        type,
        ends.map((end) => now.get(end)!),
      ),
      gain: gains.at(-1)! > 0 ? textOf(type, gains) : '',
    };
  });
}

/** As the cards of a growth page show them. */
export const attributeFacts = (now: Values, next?: Values): Fact[] =>
  attributeLines(now, next).map(({ type, name, value, gain }) => ({
    name,
    icon: attributeIcon(type),
    value,
    gain,
  }));

/** In two lines of a row, which part no name from its value. */
export function attributeNote(now: Values): string {
  const notes = attributeLines(now).map(({ name, value }) => name + value);
  return [notes.slice(0, 2), notes.slice(2)].map((line) => line.join('  ')).join('\n');
}
