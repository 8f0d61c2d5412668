import { eAttributeType } from '#framework/enums/talents';
import type { CmdVehicleRefinementAttrType } from '#protocol/net';
import { attributeGroup, attributeRefitGroup } from './AttributeRules';
import { attributeText, fullAttributeName } from './attributes';

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;

const RANGES: Readonly<Record<number, number>> = { [maxAtk]: minAtk, [maxHp]: minHp };

/** Bonus to one attribute: a fixed value (`attrNum`) and a ratio in ten-thousandths (`tenThousand`). */
export class FightAttrShowVO {
  constructor(
    /** Attribute type, or -1 for none. */
    readonly attrRefId = -1,
    public attrNum = 0,
    public tenThousand = 0,
  ) {}

  get attrName(): string {
    return fullAttributeName(this.attrRefId);
  }

  isEmpty(): boolean {
    return this.attrNum === 0 && this.tenThousand === 0;
  }

  /** Whether lists skip this attribute. True for minimums, because lists show them together with their maximum. */
  get isFilter(): boolean {
    return this.attrRefId === minAtk || this.attrRefId === minHp;
  }

  /** Attribute type of the minimum that belongs to this maximum; -1 if this attribute isn't a maximum. */
  get minRefId(): number {
    return RANGES[this.attrRefId] ?? -1;
  }

  get vehicleRefAttrType(): CmdVehicleRefinementAttrType | 0 {
    return attributeRefitGroup(this.attrRefId);
  }

  add({ attrNum, tenThousand }: FightAttrShowVO): void {
    this.attrNum += attrNum;
    this.tenThousand += tenThousand;
  }

  /** Raises the value by its own ratio, and resets the ratio. */
  calculateSelfRatio(): void {
    this.attrNum *= 1 + this.tenThousand / 10_000;
    this.tenThousand = 0;
  }

  getShowValue(): string {
    const { attrRefId, attrNum, tenThousand } = this;
    if (attributeGroup(attrRefId) === 'ratio') return attributeText(attrRefId, tenThousand / 10_000);
    const isRange = attrRefId >= minAtk && attrRefId <= maxHp;
    return isRange && tenThousand !== 0 ? `${Math.floor(tenThousand / 100)}%` : `${Math.floor(attrNum)}`;
  }
}
