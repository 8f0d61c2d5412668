import { eAttributeType } from '#framework/enums/talents';
import { GameLog } from '#framework/log/loggers';
import {
  type AttributeName,
  type AttributeTriple,
  type AttributeType,
  attributeName,
  attributeTypes,
  isAttributeType,
  RATE_COLUMNS,
  rowAttributes,
} from './AttributeRules';
import { attributeText, shortAttributeName } from './attributes';
import { FightAttrShowVO } from './FightAttrShowVO';

type Entries = Map<AttributeType, FightAttrShowVO>;

/** Converts attributes between types, names and rows of the design tables, and adds up bonuses. */
export class FightAttrUtil {
  static getAllAttributeType = (): readonly AttributeType[] => attributeTypes;
  static getAttrTypeNames = (): AttributeName[] => attributeTypes.map(attributeName);
  static transferAttrType = attributeName;
  static transferAttrName = (name: AttributeName): AttributeType => eAttributeType[name];
  /** Design table column with the ratio of an attribute, such as `minAtkRate`. Undefined if there is none. */
  static transferAttrRateName = (name: AttributeName): string | undefined => RATE_COLUMNS[name];
  /** Converts a number to an attribute type; `undefined` if no attribute has this number. */
  static transferToAttributeType = (type: number): eAttributeType | undefined =>
    type in eAttributeType ? type : undefined;
  static type2ChineseName = shortAttributeName;
  static getAttrShowValue = attributeText;

  /** Adds up the bonuses of each attribute type. Logs an error for unknown types. */
  static getAttributeAdd(triples: readonly AttributeTriple[] = []): Entries {
    const entries: Entries = new Map(attributeTypes.map((type) => [type, new FightAttrShowVO(type)]));
    for (const [type = -1, value = 0, ratio = 0] of triples) {
      if (isAttributeType(type)) entries.get(type)!.add(new FightAttrShowVO(type, value, ratio));
      else GameLog.error('**请在_attrDic添加属性**', type);
    }
    return entries;
  }

  /** Bonuses of a row in a design table, from the columns named like attributes and from the list in `effect`. */
  static getRefAttr = (row: object | null | undefined): Entries => FightAttrUtil.getAttributeAdd(rowAttributes(row));

  /** Adds up the bonuses of each attribute type. The result contains only types that occur in the list. */
  static getFightAttrConcat(list: readonly FightAttrShowVO[]): Map<number, FightAttrShowVO> {
    const sums = new Map<number, FightAttrShowVO>();
    for (const entry of list) {
      const sum = sums.get(entry.attrRefId) ?? new FightAttrShowVO(entry.attrRefId);
      sum.add(entry);
      sums.set(entry.attrRefId, sum);
    }
    return sums;
  }

  /** Adds each number in `source` to the number with the same key in `target`. */
  static getDictionaryAttrConcat<K>(source: ReadonlyMap<K, number>, target: Map<K, number>): void {
    for (const [key, value] of source) target.set(key, (target.get(key) ?? 0) + value);
  }
}
