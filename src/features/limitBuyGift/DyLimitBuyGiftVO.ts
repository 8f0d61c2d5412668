import { GlobalData } from '#data/player/GlobalData';
import { Day } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdLimitBuyGiftActivityDayRewardInfo, CmdLimitBuyGiftActivityInfo } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { isSoldHere } from '../ad/filmPacks';
import { GiftType, isOffered, type LimitBuyGift } from './LimitBuyGiftRules';
import { limitBuyGiftActivityRef } from './tables';

/** What the server says of one gift, or of all. */
export interface GiftNews {
  readonly giftInfo: readonly CmdLimitBuyGiftActivityInfo[];
  readonly dayInfo: readonly CmdLimitBuyGiftActivityDayRewardInfo[];
}

/** One run of the activity, and what she bought in it. */
export class DyLimitBuyGiftVO {
  readonly activityId: string;
  readonly endTime: number;
  readonly refs: readonly LimitBuyGift[];

  constructor(
    activity: DynamicActivityVO,
    private news: GiftNews = { giftInfo: [], dayInfo: [] },
  ) {
    this.activityId = activity.activityId;
    this.endTime = activity.endTime;
    this.refs = activityTable(activity, limitBuyGiftActivityRef).filter(isSoldHere);
  }

  renewed = (activity: DynamicActivityVO): DyLimitBuyGiftVO => new DyLimitBuyGiftVO(activity, this.news);

  fill(news: GiftNews): void {
    this.news = news;
  }

  merge({ giftInfo, dayInfo }: GiftNews): void {
    this.news = { giftInfo: merged(this.news.giftInfo, giftInfo), dayInfo: merged(this.news.dayInfo, dayInfo) };
  }

  private dayOf = (refId: number) => this.news.dayInfo.find((info) => info.refId === refId);

  getBuyCount = (refId: number): number => this.news.giftInfo.find((info) => info.refId === refId)?.buyCount ?? 0;

  /** Days on which its reward still comes; -1 when nothing was bought that brings any. */
  getDayCount({ refId, rewardDay }: LimitBuyGift): number {
    const day = this.dayOf(refId);
    return day ? rewardDay - day.rewardDays : -1;
  }

  /** Days that were missed can be made up for. */
  getCanGet(refId: number): boolean {
    const day = this.dayOf(refId);
    const bought = longToNumber(day?.buyTime ?? 0);
    if (!day || bought === 0) return false;
    return Math.floor((TimerUtils.getNowZeroPoint() - TimerUtils.zeroPoint(bought)) / Day) >= day.rewardDays;
  }

  /** All of its days are over. */
  getCanNewBuy(refId: number): boolean {
    const day = this.dayOf(refId);
    return day !== undefined && longToNumber(day.buyTime) === 0;
  }

  getVip = (refId: number): number => this.refs.find((gift) => gift.refId === refId)?.vipLevel ?? 0;

  private isFinished = (gift: LimitBuyGift): boolean =>
    this.getBuyCount(gift.refId) >= gift.limitCount && this.getDayCount(gift) <= 0;

  /** What is finished stands last. */
  getGifts(page: number): LimitBuyGift[] {
    const gifts = this.refs.filter((gift) => gift.clientPage === page && isOffered(gift, this.getBuyCount));
    const open = gifts.filter((gift) => !this.isFinished(gift));
    return [...open, ...gifts.filter(this.isFinished).reverse()];
  }

  /** She can have it for nothing. */
  private calls = (gift: LimitBuyGift): boolean => {
    const isFree = gift.type === GiftType.free && gift.vipLevel <= GlobalData.player.vipLevel;
    return (
      (isFree && isOffered(gift, this.getBuyCount) && this.getBuyCount(gift.refId) < gift.limitCount) ||
      (this.getDayCount(gift) > 0 && this.getCanGet(gift.refId))
    );
  };

  hasRPByTab = (page: number): boolean => this.refs.some((gift) => gift.clientPage === page && this.calls(gift));
  hasRedPoint = (): boolean => this.refs.some(this.calls);
}

const merged = <T extends { readonly refId: number }>(known: readonly T[], news: readonly T[]): T[] => [
  ...known.filter(({ refId }) => !news.some((one) => one.refId === refId)),
  ...news,
];
