import { type AttributeType, attributeGroup } from '#features/partners/fight/AttributeRules';
import { attributeText, shortAttributeName } from '#features/partners/fight/attributes';
import { eAttributeType } from '#framework/enums/talents';
import { MathUtil } from '#framework/util/MathUtil';
import type { IconAttribute } from '#kit/cell/FactCard';

type Values = ReadonlyMap<AttributeType, number>;

/** List entry with an attribute's name and value. Minimum and maximum attack share one entry, such as "120-150". */
export interface AttributeLine {
  readonly type: AttributeType;
  readonly name: string;
  readonly value: string;
  /** Increase by the next upgrade; empty if the upgrade doesn't raise the attribute. */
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

function formatRange(type: AttributeType, values: readonly number[]): string {
  const texts = values.map((value) =>
    attributeGroup(type) === 'ratio' ? attributeText(type, value / 10_000) : MathUtil.brief(value),
  );
  return [...new Set(texts)].join('-');
}

/** Creates list entries for all attributes that aren't 0. `next` contains the attributes after the next upgrade. */
export function attributeLines(now: Values, next?: Values): AttributeLine[] {
  return [...now].flatMap(([type, value]) => {
    if (value === 0 || LOWER_ENDS.includes(type)) return [];
    const lower = LOWER[type];
    const ends = lower ? [lower, type] : [type];
    const gains = ends.map((end) => (next?.get(end) ?? 0) - now.get(end)!);
    return {
      type,
      name: shortAttributeName(type),
      value: formatRange(
        type,
        ends.map((end) => now.get(end)!),
      ),
      gain: gains.at(-1)! > 0 ? formatRange(type, gains) : '',
    };
  });
}

/** Creates the data for attribute cards with icons. `next` contains the attributes after the next upgrade. */
export const iconAttributes = (now: Values, next?: Values): IconAttribute[] =>
  attributeLines(now, next).map(({ type, name, value, gain }) => ({
    name,
    icon: attributeIcon(type),
    value,
    gain,
  }));

/** Lists attributes with their values as text: the first two on one line, all others on a second line. */
export function attributeSummary(now: Values): string {
  const notes = attributeLines(now).map(({ name, value }) => name + value);
  return [notes.slice(0, 2), notes.slice(2)].map((line) => line.join('  ')).join('\n');
}
