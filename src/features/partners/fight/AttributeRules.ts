import { rows } from '#data/ref/rows';
import { attrSrcParamRef } from '#data/ref/tables/tables';
import { eAttributeType } from '#framework/enums/talents';
import { CmdVehicleRefinementAttrType } from '#protocol/net';

/** The attributes that a set holds; the overall power is none of them. */
export type AttributeName = Exclude<keyof typeof eAttributeType, 'power'>;
export type AttributeType = Exclude<eAttributeType, eAttributeType.power>;

/** A bonus as the design tables write it: type, value, ratio in ten-thousandths. */
export type AttributeTriple = readonly number[];

/**
 * How bonuses make the final value: `scaled` takes ratios of the base and values on top, `flat` only values, `ratio`
 * only ratios, and `extra` nothing but what comes on top of everything.
 */
type Group = 'scaled' | 'flat' | 'ratio' | 'extra';

const GROUPS: Readonly<Record<AttributeName, Group>> = {
  operate: 'scaled',
  minAtk: 'scaled',
  maxAtk: 'scaled',
  minHp: 'scaled',
  maxHp: 'scaled',
  crit: 'flat',
  def: 'flat',
  damageAdd: 'ratio',
  damageDel: 'ratio',
  atkPercent: 'extra',
  hpPercent: 'extra',
  ntDamageAdd: 'ratio',
  ntDamageDel: 'ratio',
  blDamageAdd: 'ratio',
  blDamageDel: 'ratio',
  dyDamageAdd: 'ratio',
  dyDamageDel: 'ratio',
};
const names = Object.keys(GROUPS) as AttributeName[];
const groups = new Map(names.map((name) => [eAttributeType[name] as number, GROUPS[name]]));

/** In the order of their numbers. */
export const attributeTypes: readonly AttributeType[] = names.map((name) => eAttributeType[name]);
export const attributeName = (type: AttributeType): AttributeName => eAttributeType[type] as AttributeName;
export const groupOf = (type: number): Group | undefined => groups.get(type);
export const isAttributeType = (type: number): type is AttributeType => groups.has(type);

const { OPE, ATK, HP } = CmdVehicleRefinementAttrType;
const REFITS: Readonly<Record<number, CmdVehicleRefinementAttrType>> = {
  [eAttributeType.operate]: OPE,
  [eAttributeType.minAtk]: ATK,
  [eAttributeType.maxAtk]: ATK,
  [eAttributeType.minHp]: HP,
  [eAttributeType.maxHp]: HP,
};
/** What of a vehicle's refit counts for an attribute; 0 for nothing. */
export const refitGroupOf = (type: number): CmdVehicleRefinementAttrType | 0 => REFITS[type] ?? 0;

/** The columns of design tables that hold ratios. */
export const RATE_COLUMNS: Readonly<Partial<Record<AttributeName, string>>> = {
  minAtk: 'minAtkRate',
  maxAtk: 'maxAtkRate',
  minHp: 'minHpRate',
  maxHp: 'maxHpRate',
};

/** What a row of a design table adds: by column, and as a list under `effect`. */
export function attributesOf(row: object | null | undefined): AttributeTriple[] {
  if (!row) return [];
  const cells = row as Readonly<Record<string, unknown>>;
  const columns = attributeTypes.map((type) => {
    const name = attributeName(type);
    const cell = cells[name];
    // Titles have value and ratio in one column.
    const [value, ratio] = Array.isArray(cell) ? cell : [cell, cells[RATE_COLUMNS[name] ?? '']];
    return [type, Number(value) || 0, Number(ratio) || 0];
  });
  const listed = (cells.effect as readonly AttributeTriple[] | null) ?? [];
  return [...columns.filter(([, value, ratio]) => value || ratio), ...listed];
}

interface Amount {
  readonly attrNum: number;
  readonly tenThousand: number;
}

/** One attribute with all that is added to it. */
export function finalValue(type: number, base: Amount, bonus: Amount): number {
  switch (groupOf(type)) {
    case 'scaled':
      return (base.attrNum * (10_000 + bonus.tenThousand)) / 10_000 + bonus.attrNum;
    case 'flat':
      return base.attrNum + bonus.attrNum;
    case 'ratio':
      return (base.tenThousand + bonus.tenThousand) / 10_000;
    default:
      return 0;
  }
}

/** All triples of one type together. */
export function amountOf(triples: readonly AttributeTriple[], type: number): Amount {
  let attrNum = 0;
  let tenThousand = 0;
  for (const [of, value = 0, ratio = 0] of triples) {
    if (of !== type) continue;
    attrNum += value;
    tenThousand += ratio;
  }
  return { attrNum, tenThousand };
}

/** One triple for each type, where many would be counted again and again. */
export const summed = (triples: readonly AttributeTriple[]): AttributeTriple[] =>
  attributeTypes.map((type) => {
    const { attrNum, tenThousand } = amountOf(triples, type);
    return [type, attrNum, tenThousand];
  });

/** Of several triples of one type in a list the last one counts. */
export const lastOfEach = (triples: readonly AttributeTriple[] | null | undefined): AttributeTriple[] => [
  ...new Map((triples ?? []).map((triple) => [triple[0], triple])).values(),
];

/** One attribute, with its own ratios taken into the value. */
export function ownValue(triples: readonly AttributeTriple[], type: number): number {
  const { attrNum, tenThousand } = amountOf(triples, type);
  return (attrNum * (10_000 + tenThousand)) / 10_000;
}

/** Attributes by their weight. */
export const weigh = (attributes: ReadonlyMap<number, number>): number =>
  rows(attrSrcParamRef).reduce((sum, { refId, param }) => sum + (attributes.get(refId) ?? 0) * param, 0) / 10_000;
