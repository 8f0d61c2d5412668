import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import {
  type CmdAccumulativeChargeInfo,
  CmdEnumActivityType,
  type CmdSevenHappyExchangeInfo,
  type CmdSevenHappyShopItemInfo,
} from '#protocol/net';
import { activityRecords, type RecordOf } from '../activity/ActivityRecords';
import { ActivityTasks } from '../activity/ActivityTasks';
import { sevenHappyCtrl } from './badges';
import { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef, sevenHappyTaskRef } from './tables';

/** A carnival of seven days, with tasks, gifts, goods and tokens. */
export class SevenHappyProxy extends BaseProxy {
  static override readonly NAME: string = 'SevenHappyProxy';

  static get re(): SevenHappyProxy {
    return proxyOf(this);
  }

  readonly records = activityRecords({
    type: CmdEnumActivityType.SevenHappy,
    tables: {
      charges: sevenHappyRef,
      tasks: sevenHappyTaskRef,
      goods: sevenHappyShopRef,
      exchanges: sevenHappyExchangeRef,
    },
    known: () => ({
      /** The server has told what she did. */
      isKnown: false,
      done: new ActivityTasks(),
      paid: new Keyed<CmdAccumulativeChargeInfo>(({ days }) => days),
      /** The rewards for that, by `chargeKey`. */
      taken: [] as readonly string[],
      bought: new Keyed<CmdSevenHappyShopItemInfo>(({ refId }) => refId),
      exchanged: new Keyed<CmdSevenHappyExchangeInfo>(({ refId }) => refId),
    }),
    ask: (activityId) => this.sendCmdSevenHappyInfoReqMsg(activityId),
    badges: () => sevenHappyCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.SevenHappyTaskUpdateBc, this, ({ taskInfos }) => this.records.get()?.done.patch(taskInfos));
    hear(CmdCode.SevenHappyChargeUpdateBc, this, ({ accumulativeChargeInfo: info }) => {
      if (info) this.records.get()?.paid.patch([info]);
    });
  }

  override clear(): void {
    this.records.clear();
  }

  get sevenHappyVO() {
    const record = this.records.get();
    return record && { ...record, dynamicVO: record.activity };
  }

  sendCmdSevenHappyInfoReqMsg = (activityId: string): Promise<void> =>
    this.records.send(CmdCode.SevenHappyInfo, { activityId }, (record, answer) => {
      record.done.fill(answer.taskInfos);
      record.paid.fill(answer.accumulativeChargeInfos);
      record.bought.fill(answer.shopItemInfos);
      record.exchanged.fill(answer.exchangeInfos);
      Object.assign(record, { taken: answer.receivedChargeReward, isKnown: true });
    });

  /** `refId` is the `chargeKey` of the reward. */
  sendCmdSevenHappyTakeChargeRewardReqMsg = (activityId: string, refId: string) =>
    this.records.send(CmdCode.SevenHappyTakeChargeReward, { activityId, refId }, (record, answer) => {
      record.taken = answer.receivedChargeReward;
    });

  sendCmdSevenHappyTakeTaskRewardReqMsg = (activityId: string, taskRefId: number) =>
    this.records.send(CmdCode.SevenHappyTakeTaskReward, { activityId, taskRefId }, ({ done }, { taskInfos }) =>
      done.patch([taskInfos]),
    );

  sendCmdSevenHappyBuyShopItemReqMsg = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.SevenHappyBuyShopItem, { activityId, refId, count }, ({ bought }, { shopItemInfos }) => {
      if (shopItemInfos) bought.patch([shopItemInfos]);
    });

  sendCmdSevenHappyExchangeReqMsg = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.SevenHappyExchange, { activityId, refId, count }, ({ exchanged }, { exchangeInfos }) => {
      if (exchangeInfos) exchanged.patch([exchangeInfos]);
    });
}

export type Carnival = RecordOf<SevenHappyProxy['records']>;
