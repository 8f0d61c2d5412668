import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { sevenHappyExchangeRef, sevenHappyRef, sevenHappyShopRef, sevenHappyTaskRef } from './tables';

/** State of the carnival, a seven-day activity with tasks, rewards for payments, packs, and an exchange for tokens. */
export class SevenHappyProxy extends RecordsProxy {
  static override readonly NAME: string = 'SevenHappyProxy';
  declare static readonly re: SevenHappyProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.SevenHappy,
    tables: {
      charges: sevenHappyRef,
      tasks: sevenHappyTaskRef,
      goods: sevenHappyShopRef,
      exchanges: sevenHappyExchangeRef,
    },
    known: () => ({
      taskInfos: new ActivityTasks(),
      /** Amount of real money that the player has paid on each day of the carnival. */
      accumulativeChargeInfos: new CountsById('days', 'accumulativeCharge'),
      receivedChargeReward: [] as readonly string[],
      shopItemInfos: new CountsById('refId', 'buyCount'),
      exchangeInfos: new CountsById('refId', 'exchangeCount'),
    }),
    ask: (activityId) => this.sendCmdSevenHappyInfoReqMsg(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.SevenHappyTaskUpdateBc);
    this.records.hear(CmdCode.SevenHappyChargeUpdateBc, (record, { accumulativeChargeInfo: news }) =>
      record.accumulativeChargeInfos.patch(news),
    );
    // The server can also send this message on its own. Then update the exchanges and show the reward.
    this.records.hear(CmdCode.SevenHappyExchange, (record, { exchangeInfos, reward }) => {
      record.exchangeInfos.patch(exchangeInfos);
      AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARD, reward);
    });
  }

  get sevenHappyVO() {
    return this.records.get();
  }

  sendCmdSevenHappyInfoReqMsg = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.SevenHappyInfo, { activityId });

  sendCmdSevenHappyTakeChargeRewardReqMsg = (activityId: string, refId: string) =>
    this.records.send(CmdCode.SevenHappyTakeChargeReward, { activityId, refId });

  sendCmdSevenHappyTakeTaskRewardReqMsg = (activityId: string, taskRefId: number) =>
    this.records.send(CmdCode.SevenHappyTakeTaskReward, { activityId, taskRefId });

  sendCmdSevenHappyBuyShopItemReqMsg = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.SevenHappyBuyShopItem, { activityId, refId, count });

  sendCmdSevenHappyExchangeReqMsg = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.SevenHappyExchange, { activityId, refId, count });
}

/** The carnival's data on the client: activity, design tables and the player's progress. */
export type CarnivalRecord = RecordOf<SevenHappyProxy['records']>;
