import { rows } from '#data/ref/rows';
import { attrSrcParamRef } from '#data/ref/tables/tables';
import { eAttributeType } from '#framework/enums/talents';
import { CmdVehicleRefinementAttrType } from '#protocol/net';

/** Name of a partner's attribute. Excludes `power`, which is calculated from all attributes. */
export type AttributeName = Exclude<keyof typeof eAttributeType, 'power'>;
export type AttributeType = Exclude<eAttributeType, eAttributeType.power>;

/** Bonus to an attribute, as listed in design tables: attribute type, value, and ratio in ten-thousandths. */
export type AttributeTriple = readonly number[];

/**
 * How bonuses change the final value of an attribute. `scaled`: ratios raise the base, then values are added. `flat`:
 * only values count. `ratio`: only ratios count. `extra`: 0, unless a bonus on top of the final value raises it.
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

/** All attribute types in ascending order. */
export const attributeTypes: readonly AttributeType[] = names.map((name) => eAttributeType[name]);
export const attributeName = (type: AttributeType): AttributeName => eAttributeType[type] as AttributeName;
/** Group of an attribute type: how bonuses change the attribute. Undefined for `power` and unknown types. */
export const attributeGroup = (type: number): Group | undefined => groups.get(type);
export const isAttributeType = (type: number): type is AttributeType => groups.has(type);

const { OPE, ATK, HP } = CmdVehicleRefinementAttrType;
const REFITS: Readonly<Record<number, CmdVehicleRefinementAttrType>> = {
  [eAttributeType.operate]: OPE,
  [eAttributeType.minAtk]: ATK,
  [eAttributeType.maxAtk]: ATK,
  [eAttributeType.minHp]: HP,
  [eAttributeType.maxHp]: HP,
};
/** Kind of vehicle refit that raises an attribute; 0 if no refit raises the attribute. */
export const attributeRefitGroup = (type: number): CmdVehicleRefinementAttrType | 0 => REFITS[type] ?? 0;

/** Names of the design table columns that contain the bonus ratio of an attribute. */
export const RATE_COLUMNS: Readonly<Partial<Record<AttributeName, string>>> = {
  minAtk: 'minAtkRate',
  maxAtk: 'maxAtkRate',
  minHp: 'minHpRate',
  maxHp: 'maxHpRate',
};

/** Reads attribute bonuses from a design row: from columns named like attributes, and from the list in `effect`. */
export function rowAttributes(row: object | null | undefined): AttributeTriple[] {
  if (!row) return [];
  const cells = row as Readonly<Record<string, unknown>>;
  const columns = attributeTypes.map((type) => {
    const name = attributeName(type);
    const cell = cells[name];
    // The table of player titles contains value and ratio in one column.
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

/** Calculates an attribute from its base value and all bonuses. Returns a fraction for attributes of group `ratio`. */
export function finalAttributeValue(type: number, base: Amount, bonus: Amount): number {
  switch (attributeGroup(type)) {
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

/** Adds up the values and ratios of all triples of one attribute type. */
export function sumTriples(triples: readonly AttributeTriple[], type: number): Amount {
  let attrNum = 0;
  let tenThousand = 0;
  for (const [of, value = 0, ratio = 0] of triples) {
    if (of !== type) continue;
    attrNum += value;
    tenThousand += ratio;
  }
  return { attrNum, tenThousand };
}

/** Merges all bonuses to the same attribute into one triple (type, value, ratio), to speed up later sums. */
export const mergeTriples = (triples: readonly AttributeTriple[]): AttributeTriple[] =>
  attributeTypes.map((type) => {
    const { attrNum, tenThousand } = sumTriples(triples, type);
    return [type, attrNum, tenThousand];
  });

/** Keeps only the last entry for each attribute type. */
export const lastTripleOfEachType = (triples: readonly AttributeTriple[] | null | undefined): AttributeTriple[] => [
  ...new Map((triples ?? []).map((triple) => [triple[0], triple])).values(),
];

/** Calculates an attribute from triples: the sum of their values, raised by the sum of their ratios. */
export function scaledAttributeValue(triples: readonly AttributeTriple[], type: number): number {
  const { attrNum, tenThousand } = sumTriples(triples, type);
  return (attrNum * (10_000 + tenThousand)) / 10_000;
}

/** Power of the given attributes: their sum, weighted by `attrSrcParamRef`. */
export const attributePower = (attributes: ReadonlyMap<number, number>): number =>
  rows(attrSrcParamRef).reduce((sum, { refId, param }) => sum + (attributes.get(refId) ?? 0) * param, 0) / 10_000;
