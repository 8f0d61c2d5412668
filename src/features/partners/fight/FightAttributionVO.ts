import {
  type AttributeName,
  type AttributeTriple,
  type AttributeType,
  attributeName,
  attributeTypes,
  isAttributeType,
} from './AttributeRules';
import { FightAttrShowVO } from './FightAttrShowVO';

const Entries = class {
  constructor() {
    Object.assign(
      this,
      Object.fromEntries(attributeTypes.map((type) => [attributeName(type), new FightAttrShowVO(type)])),
    );
  }
} as new () => Record<AttributeName, FightAttrShowVO>;

/** Values and ratios of all attributes: a partner's own attributes, or the bonuses from one source. */
export class FightAttributionVO extends Entries {
  /** Creates a set that shares its entries with `map`, without copying them. */
  static parse(map: ReadonlyMap<number, FightAttrShowVO> | null | undefined): FightAttributionVO {
    const set = new FightAttributionVO();
    for (const entry of map?.values() ?? []) set.put(entry);
    return set;
  }

  /**
   * Creates an attribute set from triples of type, value and ratio. `factor` multiplies values and ratios. If a type
   * occurs several times, only its last triple counts.
   */
  static parseByArr(triples?: readonly AttributeTriple[] | null, factor = 1): FightAttributionVO {
    const set = new FightAttributionVO();
    for (const [type = -1, value = 0, ratio = 0] of triples ?? []) {
      set.put(new FightAttrShowVO(type, value * factor, ratio * factor));
    }
    return set;
  }

  private put(entry: FightAttrShowVO): void {
    if (isAttributeType(entry.attrRefId)) this[attributeName(entry.attrRefId)] = entry;
  }

  /** Bonuses to all attributes, in ascending order of attribute type. */
  get attrs(): FightAttrShowVO[] {
    return this.getAttributions(attributeTypes);
  }

  getAttrVOByType(type: AttributeType): FightAttrShowVO {
    return this[attributeName(type)];
  }

  getAttrVOByName(name: AttributeName): FightAttrShowVO {
    return this[name];
  }

  getAttributions(types: readonly AttributeType[]): FightAttrShowVO[] {
    return types.map((type) => this.getAttrVOByType(type));
  }

  /** Returns this set's bonuses to the attributes whose types occur in `triples`. Ignores the values in `triples`. */
  getTargetAttrShowVOs(triples: readonly AttributeTriple[]): FightAttrShowVO[] {
    return this.getAttributions(triples.map(([type]) => type as AttributeType));
  }

  getAttributionsExcept(types: readonly AttributeType[]): FightAttrShowVO[] {
    return this.getAttributions(attributeTypes.filter((type) => !types.includes(type)));
  }

  getNotEmptyAttributions(): FightAttrShowVO[] {
    return this.attrs.filter((entry) => !entry.isEmpty());
  }

  /** Bonuses to show in a list. Leaves out empty bonuses, and minimums, which are shown together with their maximum. */
  get lines(): FightAttrShowVO[] {
    return this.getNotEmptyAttributions().filter(({ isFilter }) => !isFilter);
  }

  /** Returns the value of a bonus, or its ratio as a fraction if `ratio` is true. */
  getFightAttrValue(type: AttributeType, ratio = false): number {
    const { attrNum, tenThousand } = this.getAttrVOByType(type);
    return ratio ? tenThousand / 10_000 : attrNum;
  }

  setValue(type: AttributeType, value: number): void {
    this.put(new FightAttrShowVO(type, value));
  }

  setRatio(type: AttributeType, ratio: number): void {
    this.put(new FightAttrShowVO(type, 0, ratio));
  }

  /** Replaces the value of a bonus, but adds `ratio` to the existing ratio. */
  setValueAndRatio(type: AttributeType, value: number, ratio: number): void {
    const entry = this.getAttrVOByType(type);
    entry.attrNum = value;
    entry.tenThousand += ratio;
  }

  addValueAndRatio(type: AttributeType, value: number, ratio: number): void {
    this.getAttrVOByType(type).add(new FightAttrShowVO(type, value, ratio));
  }

  addTo(other: FightAttributionVO): void {
    for (const entry of this.attrs) entry.add(other.getAttrVOByType(entry.attrRefId));
  }

  calculateSelfRatio(): void {
    for (const entry of this.attrs) entry.calculateSelfRatio();
  }
}
