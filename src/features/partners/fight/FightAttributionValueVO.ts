import {
  type AttributeName,
  type AttributeType,
  attributeName,
  attributeTypes,
  finalAttributeValue,
} from './AttributeRules';
import { attributeText } from './attributes';
import type { FightAttributionVO } from './FightAttributionVO';
import { FightAttrShowVO } from './FightAttrShowVO';

/** Bonuses on top of a partner's final attribute values, which already include all other bonuses. */
export class FightAttrAdditionalShowVO {
  readonly effectMap = new Map<AttributeType, FightAttrShowVO>();

  getAttribution(type: AttributeType): FightAttrShowVO {
    let entry = this.effectMap.get(type);
    if (!entry) this.effectMap.set(type, (entry = new FightAttrShowVO(type)));
    return entry;
  }

  addAttributionValue(type: AttributeType, value: number): void {
    this.getAttribution(type).attrNum += value;
  }

  addAttributionRatio(type: AttributeType, ratio: number): void {
    this.getAttribution(type).tenThousand += ratio;
  }
}

const Numbers = class {
  constructor() {
    Object.assign(this, Object.fromEntries(attributeTypes.map((type) => [attributeName(type), 0])));
  }
} as new () => Record<AttributeName, number>;

/** Final attributes of a partner as numbers, after all bonuses. Attributes of the group `ratio` are fractions. */
export class FightAttributionValueVO extends Numbers {
  static parse(
    base: FightAttributionVO,
    bonuses: readonly FightAttributionVO[],
    additional?: FightAttrAdditionalShowVO,
  ): FightAttributionValueVO {
    const values = new FightAttributionValueVO();
    for (const type of attributeTypes) {
      const sum = new FightAttrShowVO(type);
      for (const bonus of bonuses) sum.add(bonus.getAttrVOByType(type));
      const value = finalAttributeValue(type, base.getAttrVOByType(type), sum);
      values[attributeName(type)] = additional ? applyAdditional(value, additional.getAttribution(type)) : value;
    }
    return values;
  }

  getAttrValue(type: AttributeType): number {
    return this[attributeName(type)];
  }

  getAttrShowValue(type: AttributeType): string {
    return attributeText(type, this.getAttrValue(type));
  }
}

/** Applies a bonus that counts on top of an attribute's final value. Ignores negative bonuses. */
const applyAdditional = (value: number, { attrNum, tenThousand }: FightAttrShowVO): number =>
  value * (1 + Math.max(0, tenThousand) / 10_000) + Math.max(0, attrNum);
