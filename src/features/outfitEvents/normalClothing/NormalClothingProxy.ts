import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { normalClothingBadgePath } from './badges';
import {
  normalClothingConfigRef,
  normalClothingDirectRef,
  normalClothingExchangeRef,
  normalClothingRankRef,
  normalClothingShopRef,
  normalClothingTaskRef,
} from './tables';

/** Progress in outfit events that offer an outfit piece by piece for tokens. Several events can run at once. */
export class NormalClothingProxy extends RecordsProxy {
  static override readonly NAME: string = 'NormalClothingProxy';
  declare static readonly re: NormalClothingProxy;

  readonly records = createActivityRecords({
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
      shopItem: new CountsById('refId', 'buyCount'),
      exchangeItem: new CountsById('refId', 'exchangeCount'),
      directBuyInfos: new CountsById('refId', 'buyCount'),
      taskInfos: new ActivityTasks(),
      /** Whether the player has opened the event's shop for tokens since login. Hides the shop's badge. */
      isShopSeen: false,
    }),
    ask: (activityId) => this.requestNormalClothingInfo(activityId),
    badges: normalClothingBadgePath,
  });

  override onRegister(): void {
    this.records.hear(CmdCode.NormalClothingTaskBc, ({ taskInfos }, { taskInfo }) => taskInfos.patch(taskInfo));
    this.records.hear(CmdCode.NormalClothingDirectBuyBc, ({ directBuyInfos }, { directBuyInfo }) =>
      directBuyInfos.patch(directBuyInfo),
    );
  }

  /** Requests the tasks before the other data, because the views are drawn as soon as the second response arrives. */
  async requestNormalClothingInfo(activityId: string): Promise<void> {
    await this.requestNormalClothingTaskInfo(activityId);
    await this.records.fetch(CmdCode.NormalClothingInfo, { activityId });
  }

  /** Requests the state of all tasks. Tasks that are missing in the response are reset. */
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

  /** Opens `count` boxes of one kind or, with `all`, every box in the bag. */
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
