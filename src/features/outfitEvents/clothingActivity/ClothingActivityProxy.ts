import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { CountsById } from '#features/activities/activity/CountsById';
import { mergeMessage } from '#features/activities/activity/mergeMessage';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { retryRequest } from '#framework/net/retryRequest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRankType } from '#protocol/net';
import { specialCodeExchangeRef, specialCodeRankRef, specialCodeShopDirectRef, specialCodeShopRef } from './tables';

/** Progress in the outfit event whose shop sells boxes with tokens. The player exchanges tokens for the outfit. */
export class ClothingActivityProxy extends RecordsProxy {
  static override readonly NAME: string = 'ClothingActivityProxy';
  declare static readonly re: ClothingActivityProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.ClothingActivity,
    tables: {
      wares: specialCodeShopRef,
      directs: specialCodeShopDirectRef,
      exchanges: specialCodeExchangeRef,
      bands: specialCodeRankRef,
    },
    known: () => ({
      shopItem: new CountsById('refId', 'buyCount'),
      freeItem: new CountsById('refId', 'freeBuyCount'),
      exchangeItem: new CountsById('refId', 'exchangeCount'),
      directBuyInfos: new CountsById('refId', 'buyCountDaily'),
      receivedFirstChargeReward: false,
      /** Whether the player has opened the list of goods for tokens since login. Hides the list's badge. */
      firstExchangeRedPoint: false,
    }),
    ask: (activityId) => this.sendClothingActivityInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.ClothingActivityDirectBuyBc, ({ directBuyInfos }, { directBuyInfo }) =>
      directBuyInfos.patch(directBuyInfo),
    );
  }

  sendClothingActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.ClothingActivityInfo, { activityId }, (record, news) => {
      mergeMessage(record, news, true);
      record.freeItem.fill(news.shopItem);
    });

  sendClothingActivityBuy = (refId: number, activityId: string, free: boolean, count = 1) =>
    this.records.send(CmdCode.ClothingActivityBuy, { refId, activityId, free, count }, (record, { shopItem }) => {
      record.shopItem.patch(shopItem);
      record.freeItem.patch(shopItem);
    });

  sendClothingActivityUse = (refId: number, activityId: string, count: number) =>
    this.records.send(CmdCode.ClothingActivityUse, { refId, activityId, count });

  sendClothingActivityExchange = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.ClothingActivityExchange, { activityId, refId, count });

  sendClothingActivityTakeFirstChargeReward = (activityId: string) =>
    this.records.send(CmdCode.ClothingActivityTakeFirstChargeReward, { activityId }, (record) => {
      record.receivedFirstChargeReward = true;
    });

  async sendClothingActivityTakeRankReward(activityId: string): Promise<void> {
    await this.records.send(CmdCode.ClothingActivityTakeRankReward, { activityId });
    await retryRequest(() => RankProxy.re.sendRankInfo(CmdRankType.clothingActivity), 2);
  }

  /** Buys daily packs. Adds them to today's total, because the response contains only the number of this purchase. */
  sendClothingActivityDirectBuyReq = (refId: number, activityId: string, count: number) =>
    this.records.send(
      CmdCode.ClothingActivityDirectBuy,
      { refId, activityId, count },
      ({ directBuyInfos }, { directBuyInfo }) => {
        if (!directBuyInfo) return;
        const buyCountDaily = directBuyInfos.of(directBuyInfo.refId) + directBuyInfo.buyCountDaily;
        directBuyInfos.patch({ refId: directBuyInfo.refId, buyCountDaily });
      },
    );
}

export type ClothingActivity = RecordOf<ClothingActivityProxy['records']>;
