import type { RowOf } from '#data/ref/table';
import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { isFree, isPackLocked, type LimitedPack, packSortKey, purchasesLeft } from './LimitBeneRules';
import type { limitBenefitsConfigRef, limitBenefitsTypeRef } from './tables';

/** Activity that sells packs with a purchase limit, and the number of times the player has bought each pack. */
export class LimitBeneVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly packs: readonly LimitedPack[];
  declare readonly types: readonly RowOf<typeof limitBenefitsTypeRef>[];
  declare readonly config: readonly RowOf<typeof limitBenefitsConfigRef>[];
  readonly infos = new CountsById('refId', 'count');

  get activityId(): string {
    return this.activity.activityId;
  }

  leftOf = (pack: LimitedPack): number => purchasesLeft(pack, this.infos.of);
  isLocked = (pack: LimitedPack): boolean => isPackLocked(pack, this.packs, this.infos.of);

  /** Packs of a tab, in display order. */
  packsOf(type: number): LimitedPack[] {
    const order = (pack: LimitedPack): number => packSortKey(pack, this.infos.of);
    return this.packs.filter((pack) => pack.type === type).sort((a, b) => order(a) - order(b));
  }

  /** Whether a tab has a free pack that the player can take now. */
  hasFree = (type: number): boolean =>
    !this.activity.closed &&
    this.packsOf(type).some((pack) => isFree(pack) && this.leftOf(pack) > 0 && !this.isLocked(pack));
}
