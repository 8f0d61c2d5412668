import { GlobalData } from '#data/player/GlobalData';
import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { isSoldOnPlatform } from '#features/packs/ad/filmPacks';
import { Day } from '#framework/constants';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdLimitBuyGiftActivityDayRewardInfo } from '#protocol/net';
import { GiftType, hasRequiredPacks, type LimitBuyGift } from './LimitBuyGiftRules';

/** Activity that sells packs with purchase limits, with the player's purchases and claimed daily rewards. */
export class DyLimitBuyGiftVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly rows: readonly LimitBuyGift[];
  readonly giftInfo = new CountsById('refId', 'buyCount');
  /** Purchase time and number of claimed days of each pack that pays a daily reward. */
  readonly dayInfo = new KeyedList<CmdLimitBuyGiftActivityDayRewardInfo>(({ refId }) => refId);

  get activityId(): string {
    return this.activity.activityId;
  }
  get endTime(): number {
    return this.activity.endTime;
  }
  get refs(): readonly LimitBuyGift[] {
    return this.rows.filter(isSoldOnPlatform);
  }

  getBuyCount = this.giftInfo.of;

  /** Number of daily rewards of a bought pack that are left to claim. -1 if no daily rewards are running. */
  getDayCount({ refId, rewardDay }: LimitBuyGift): number {
    const day = this.dayInfo.get(refId);
    return day && longToNumber(day.buyTime) > 0 ? rewardDay - day.rewardDays : -1;
  }

  /** Whether the player can claim a daily reward of the pack now. Rewards of missed days stay available. */
  getCanGet(refId: number): boolean {
    const day = this.dayInfo.get(refId);
    const bought = longToNumber(day?.buyTime);
    if (!day || bought === 0) return false;
    return Math.floor((TimerUtils.getNowZeroPoint() - TimerUtils.zeroPoint(bought)) / Day) >= day.rewardDays;
  }

  /** Whether the player has claimed all daily rewards of a pack, so that the pack can be bought again. */
  getCanNewBuy(refId: number): boolean {
    const day = this.dayInfo.get(refId);
    return day !== undefined && longToNumber(day.buyTime) === 0;
  }

  getVip = (refId: number): number => this.refs.find((gift) => gift.refId === refId)?.vipLevel ?? 0;

  private isFinished = (gift: LimitBuyGift): boolean =>
    this.getBuyCount(gift.refId) >= gift.limitCount && this.getDayCount(gift) <= 0;

  /** Packs that the player can see on a tab page. Packs with nothing left to buy or claim come last. */
  getGifts(page: number): LimitBuyGift[] {
    const gifts = this.refs.filter((gift) => gift.clientPage === page && hasRequiredPacks(gift, this.getBuyCount));
    const open = gifts.filter((gift) => !this.isFinished(gift));
    return [...open, ...gifts.filter(this.isFinished).reverse()];
  }

  /** Whether the player can claim something now: a free pack, or a daily reward of a bought pack. */
  private isClaimable = (gift: LimitBuyGift): boolean => {
    const isFree = gift.type === GiftType.free && gift.vipLevel <= GlobalData.player.vipLevel;
    return (
      (isFree && hasRequiredPacks(gift, this.getBuyCount) && this.getBuyCount(gift.refId) < gift.limitCount) ||
      (this.getDayCount(gift) > 0 && this.getCanGet(gift.refId))
    );
  };

  hasRPByTab = (page: number): boolean =>
    !this.activity.closed && this.refs.some((gift) => gift.clientPage === page && this.isClaimable(gift));
  hasRedPoint = (): boolean => this.refs.some(this.isClaimable);
}
