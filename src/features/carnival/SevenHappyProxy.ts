import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { sevenHappyCtrl } from './badges';
import { SevenHappyVO } from './SevenHappyVO';

/** A carnival of seven days, with tasks, gifts, goods and tokens. */
export class SevenHappyProxy extends BaseProxy {
  static override readonly NAME: string = 'SevenHappyProxy';

  static get re(): SevenHappyProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<SevenHappyVO> = new ActivityRecords({
    type: CmdEnumActivityType.SevenHappy,
    make: (activity) => {
      const known = this.records.get(activity.activityId);
      known?.renew(activity);
      return known ?? new SevenHappyVO(activity);
    },
    ask: (activityId) => this.sendCmdSevenHappyInfoReqMsg(activityId),
    badges: () => sevenHappyCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.SevenHappyTaskUpdateBc, this, ({ taskInfos }) => this.sevenHappyVO?.tasks.patch(taskInfos));
    hear(CmdCode.SevenHappyChargeUpdateBc, this, ({ accumulativeChargeInfo: info }) => {
      if (info) this.sevenHappyVO?.charges.patch([info]);
    });
  }

  override clear(): void {
    this.records.clear();
  }

  get sevenHappyVO(): SevenHappyVO | undefined {
    return this.records.get();
  }

  sendCmdSevenHappyInfoReqMsg = (activityId: string) =>
    request(CmdCode.SevenHappyInfo, { activityId }, (answer) => this.records.get(activityId)?.fill(answer));

  /** `refId` is the `chargeKey` of the reward. */
  sendCmdSevenHappyTakeChargeRewardReqMsg = (activityId: string, refId: string) =>
    request(CmdCode.SevenHappyTakeChargeReward, { activityId, refId }, ({ receivedChargeReward }) => {
      const record = this.records.get(activityId);
      if (record) record.receivedChargeReward = receivedChargeReward;
    });

  sendCmdSevenHappyTakeTaskRewardReqMsg = (activityId: string, taskRefId: number) =>
    request(CmdCode.SevenHappyTakeTaskReward, { activityId, taskRefId }, ({ taskInfos }) => {
      if (taskInfos) this.records.get(activityId)?.tasks.patch([taskInfos]);
    });

  sendCmdSevenHappyBuyShopItemReqMsg = (activityId: string, refId: number, count: number) =>
    request(CmdCode.SevenHappyBuyShopItem, { activityId, refId, count }, ({ shopItemInfos }) => {
      if (shopItemInfos) this.records.get(activityId)?.bought.patch([shopItemInfos]);
    });

  sendCmdSevenHappyExchangeReqMsg = (activityId: string, refId: number, count: number) =>
    request(CmdCode.SevenHappyExchange, { activityId, refId, count }, ({ exchangeInfos }) => {
      if (exchangeInfos) this.records.get(activityId)?.exchanged.patch([exchangeInfos]);
    });
}
