import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { badgeOf } from './badges';
import {
  normalClothingConfigRef,
  normalClothingDirectRef,
  normalClothingExchangeRef,
  normalClothingRankRef,
  normalClothingShopRef,
  normalClothingTaskRef,
} from './tables';

/** Events that bring a suit piece after piece. Several may run at once. */
export class NormalClothingProxy extends RecordsProxy {
  static override readonly NAME: string = 'NormalClothingProxy';
  declare static readonly re: NormalClothingProxy;

  readonly records = activityRecords({
    type: CmdEnumActivityType.normalClothing,
    tables: {
      config: normalClothingConfigRef,
      quests: normalClothingTaskRef,
      exchanges: normalClothingExchangeRef,
      wares: normalClothingShopRef,
      packs: normalClothingDirectRef,
      bands: normalClothingRankRef,
    },
    known: () => ({
      canTakeRankReward: false,
      shopItem: new Counts('refId', 'buyCount'),
      exchangeItem: new Counts('refId', 'exchangeCount'),
      directBuyInfos: new Counts('refId', 'buyCount'),
      taskInfos: new ActivityTasks(),
      /** She has been in its shop in this visit. */
      isShopSeen: false,
    }),
    ask: (activityId) => this.requestNormalClothingInfo(activityId),
    badges: badgeOf,
  });

  override onRegister(): void {
    this.records.hear(CmdCode.NormalClothingTaskBc, ({ taskInfos }, { taskInfo }) => taskInfos.patch(taskInfo));
    this.records.hear(CmdCode.NormalClothingDirectBuyBc, ({ directBuyInfos }, { directBuyInfo }) =>
      directBuyInfos.patch(directBuyInfo),
    );
  }

  /** Her tasks first: once the rest is there, all can be shown. */
  async requestNormalClothingInfo(activityId: string): Promise<void> {
    await this.requestNormalClothingTaskInfo(activityId);
    await this.records.fetch(CmdCode.NormalClothingInfo, { activityId });
  }

  /** All that moved: what is missing begins anew. */
  requestNormalClothingTaskInfo = (activityId: string) =>
    this.records.send(CmdCode.NormalClothingTaskInfo, { activityId }, (record, news) =>
      record.taskInfos.fill(news.taskInfos),
    );

  requestNormalClothingTakeTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.NormalClothingTakeTaskReward, { activityId, refId }, ({ taskInfos }, { taskInfo }) =>
      taskInfos.patch(taskInfo),
    );

  requestNormalClothingExchange = (activityId: string, refId: number, count = 1) =>
    this.records.send(CmdCode.NormalClothingExchange, { activityId, refId, count });

  requestNormalClothingBuy = (activityId: string, refId: number, count = 1, free = false) =>
    this.records.send(CmdCode.NormalClothingBuy, { activityId, refId, count, free });

  requestNormalClothingDirectBuy = (activityId: string, refId: number, count = 1) =>
    this.records.send(
      CmdCode.NormalClothingDirectBuy,
      { activityId, refId, count },
      ({ directBuyInfos }, { directBuyInfo }) => directBuyInfos.patch(directBuyInfo),
    );

  /** With `all`, whatever she can open. */
  requestNormalClothingUse = (activityId: string, refId: number, count = 1, all = false) =>
    this.records.send(CmdCode.NormalClothingUse, { activityId, refId, count, all });

  requestNormalClothingTakeRankReward = (activityId: string) =>
    this.records.send(CmdCode.NormalClothingTakeRankReward, { activityId }, (record) => {
      record.canTakeRankReward = false;
    });

  requestNormalClothingTakeFirstChargeReward = (activityId: string) =>
    this.records.send(CmdCode.NormalClothingTakeFirstChargeReward, { activityId });
}

export type NormalClothing = RecordOf<NormalClothingProxy['records']>;
