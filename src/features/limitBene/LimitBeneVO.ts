import type { RowOf } from '#data/ref/table';
import type { CmdLimitBenefitsVO } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { type Benefit, isFree, isLocked, leftOf, orderOf } from './LimitBeneRules';
import { limitBenefitsConfigRef, limitBenefitsRef, limitBenefitsTypeRef } from './tables';

/** The packs of one activity, and how many of each she has bought. */
export class LimitBeneVO {
  readonly activityId = this.activity.activityId;
  readonly types: readonly RowOf<typeof limitBenefitsTypeRef>[] = activityTable(this.activity, limitBenefitsTypeRef);
  readonly desc = activityTable(this.activity, limitBenefitsConfigRef)[0]?.desc ?? '';
  private readonly packs = activityTable(this.activity, limitBenefitsRef);

  constructor(
    private readonly activity: DynamicActivityVO,
    /** By pack. */
    readonly bought = new Map<number, number>(),
  ) {}

  setCmdLimitBenefitsVO({ refId, count }: CmdLimitBenefitsVO): void {
    this.bought.set(refId, count);
  }

  getLimitCount = (refId: number): number => this.bought.get(refId) ?? 0;
  leftOf = (pack: Benefit): number => leftOf(pack, this.getLimitCount);
  isLocked = (pack: Benefit): boolean => isLocked(pack, this.packs, this.getLimitCount);

  /** A tab's, as they are listed. */
  packsOf(type: number): Benefit[] {
    const order = (pack: Benefit): number => orderOf(pack, this.getLimitCount);
    return this.packs.filter((pack) => pack.type === type).sort((a, b) => order(a) - order(b));
  }

  /** Something in the tab can be had for nothing. */
  hasFree = (type: number): boolean =>
    this.packsOf(type).some((pack) => isFree(pack) && this.leftOf(pack) > 0 && !this.isLocked(pack));
}
