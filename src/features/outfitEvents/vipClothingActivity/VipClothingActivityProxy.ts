import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { UselessItem } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { isOfferIncludedIn } from '#features/outfitEvents/clothingActivity/exchangeCounter';
import { Language } from '#framework/Language';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import {
  vipClothingActivityGiftRef,
  vipClothingActivityRewardRef,
  vipClothingActivitySuitRef,
  vipClothingActivityTaskRef,
} from './tables';
import { VIP_CLOTHING_TOKEN } from './VipClothingRules';

/** Progress in an outfit event that offers several suits and their pieces for tokens. VIP players pay less. */
export class VipClothingActivityProxy extends RecordsProxy {
  static override readonly NAME: string = 'VipClothingActivityProxy';
  declare static readonly re: VipClothingActivityProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.vipClothingActivity,
    tables: {
      pieces: vipClothingActivityRewardRef,
      suits: vipClothingActivitySuitRef,
      quests: vipClothingActivityTaskRef,
      gifts: vipClothingActivityGiftRef,
    },
    known: () => ({
      /** Ids of the suits that the player got for tokens. */
      exchangeSuitRefId: [] as readonly number[],
      taskInfo: new ActivityTasks(),
      rewardInfo: new CountsById('refId', 'count'),
      giftInfo: new CountsById('refId', 'count'),
    }),
    ask: (activityId) => this.sendVipClothingActivityInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.VipClothingActivityBuyBc);
    this.records.hear(CmdCode.VipClothingActivityTaskBc);
  }

  sendVipClothingActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.VipClothingActivityInfo, { activityId });

  sendVipClothingActivityExchange = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.VipClothingActivityExchange, { activityId, refId, count });

  sendVipClothingActivityBuy = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.VipClothingActivityBuy, { activityId, refId, count });

  sendVipClothingActivityTakeTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.VipClothingActivityTakeTaskReward, { activityId, refId });

  sendVipClothingExchangeSuit = (activityId: string, suitId: number) =>
    this.records.send(CmdCode.VipClothingExchangeSuit, { activityId, suitId });
}

export type VipClothingRecord = RecordOf<VipClothingActivityProxy['records']>;

/** Suits and pieces that the player can still exchange tokens for. An exchanged suit includes all its pieces. */
export function remainingVipOffers({ exchangeSuitRefId, pieces, rewardInfo, suits }: VipClothingRecord) {
  const hasSuit = ({ suitRefId }: (typeof suits)[number]): boolean => exchangeSuitRefId.includes(suitRefId);
  const came = isOfferIncludedIn([...suits.filter(hasSuit), ...pieces.filter(({ refId }) => rewardInfo.of(refId) > 0)]);
  return {
    pieces: pieces.filter((one) => rewardInfo.of(one.refId) < one.count && !came(one)),
    suits: suits.filter((one) => !hasSuit(one) && !came(one)),
  };
}

/** Token that the player no longer needs, because all pieces and suits are exchanged. Undefined before that. */
export function uselessVipToken(record: VipClothingRecord): UselessItem | undefined {
  const { pieces, suits } = remainingVipOffers(record);
  return pieces.length + suits.length === 0 ? { itemId: VIP_CLOTHING_TOKEN, why: Language.allExchanged } : undefined;
}
