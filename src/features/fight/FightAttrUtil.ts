import { eAttributeType } from '#framework/enums/talents';
import { GameLog } from '#framework/log/loggers';
import {
  type AttributeName,
  type AttributeType,
  attributeName,
  attributeText,
  attributeTypes,
  isAttributeType,
  shortNameOf,
} from './attributes';
import type { AttributeTriple } from './FightAttributionVO';
import { FightAttrShowVO } from './FightAttrShowVO';

const RATES: Readonly<Partial<Record<AttributeName, string>>> = {
  minAtk: 'minAtkRate',
  maxAtk: 'maxAtkRate',
  minHp: 'minHpRate',
  maxHp: 'maxHpRate',
};

type Entries = Map<AttributeType, FightAttrShowVO>;

const emptyEntries = (): Entries => new Map(attributeTypes.map((type) => [type, new FightAttrShowVO(type)]));

/** Attributes by number, by name and in the design tables. */
export class FightAttrUtil {
  static getAllAttributeType = (): readonly AttributeType[] => attributeTypes;
  static getAttrTypeNames = (): AttributeName[] => attributeTypes.map(attributeName);
  static transferAttrType = attributeName;
  static transferAttrName = (name: AttributeName): AttributeType => eAttributeType[name] as AttributeType;
  /** The column of a design table that holds the attribute's ratio. */
  static transferAttrRateName = (name: AttributeName): string | undefined => RATES[name];
  /** Nothing for a number that is no attribute. */
  static transferToAttributeType = (type: number): eAttributeType | undefined =>
    type in eAttributeType ? type : undefined;
  static type2ChineseName = shortNameOf;
  static getAttrShowValue = attributeText;

  /** The sums of many bonuses, by type. */
  static getAttributeAdd(triples: readonly AttributeTriple[] = []): Entries {
    const entries = emptyEntries();
    addTriples(entries, triples);
    return entries;
  }

  /** What a row of a design table adds: by column, and as a list under `effect`. */
  static getRefAttr(row: Readonly<Record<string, unknown>> | null | undefined): Entries {
    const entries = emptyEntries();
    if (!row) return entries;
    for (const [type, entry] of entries) {
      const name = attributeName(type);
      entry.attrNum += Number(row[name]) || 0;
      entry.tenThousand += Number(row[RATES[name] ?? '']) || 0;
    }
    addTriples(entries, (row.effect as readonly AttributeTriple[] | null) ?? []);
    return entries;
  }

  /** Joins entries of the same type. */
  static getFightAttrConcat(list: readonly FightAttrShowVO[]): Map<number, FightAttrShowVO> {
    const sums = new Map<number, FightAttrShowVO>();
    for (const entry of list) {
      const sum = sums.get(entry.attrRefId) ?? new FightAttrShowVO(entry.attrRefId);
      sum.add(entry);
      sums.set(entry.attrRefId, sum);
    }
    return sums;
  }
}

function addTriples(entries: Entries, triples: readonly AttributeTriple[]): void {
  for (const [type = -1, value = 0, ratio = 0] of triples) {
    if (isAttributeType(type)) entries.get(type)!.add(new FightAttrShowVO(type, value, ratio));
    else GameLog.error('**请在_attrDic添加属性**', type);
  }
}
