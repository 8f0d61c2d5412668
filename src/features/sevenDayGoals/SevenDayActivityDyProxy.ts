import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { sevenDayActivityCtrl } from './badges';
import { SevenDayVO } from './SevenDayVO';

/** The goals of a player's first seven days. */
export class SevenDayActivityDyProxy extends BaseProxy {
  static override readonly NAME: string = 'SevenDayActivityDyProxy';

  static get re(): SevenDayActivityDyProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<SevenDayVO> = new ActivityRecords({
    type: CmdEnumActivityType.SevenDayActivity,
    make: (activity) => {
      const known = this.records.get(activity.activityId);
      known?.setDynamicActivityVO(activity);
      return known ?? new SevenDayVO(activity);
    },
    ask: (activityId) => this.sendCmdSevenDayActivityInfoReqMsg(activityId),
    badges: () => sevenDayActivityCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.SevenDayActivityTaskBc, this, ({ tasks }) => this.getSevenDayVO()?.keepTasks(tasks));
  }

  override clear(): void {
    this.records.clear();
  }

  /** Nothing once her first days have passed. */
  getSevenDayVO = (): SevenDayVO | undefined => this.records.get();

  sendCmdSevenDayActivityInfoReqMsg = (activityId: string) =>
    request(CmdCode.SevenDayActivityInfo, { activityId }, (answer) => this.records.get(activityId)?.fill(answer));

  sendCmdSevenDayActivityPurchaseGiftReqMsg = (activityId: string, refId: number) =>
    request(CmdCode.SevenDayActivityPurchaseGift, { activityId, refId }, ({ purchasedGift }) =>
      this.keep(activityId, { purchasedGift }),
    );

  sendCmdSevenDayActivityVipTipsReqMsg = (activityId: string, ignoreTips: boolean) =>
    request(CmdCode.SevenDayActivityVipTips, { activityId, ignoreTips }, (answer) =>
      this.keep(activityId, { ignoreTips: answer.ignoreTips }),
    );

  sendCmdSevenDayActivityTaskRewardReqMsg = (activityId: string, refId: number) =>
    request(CmdCode.SevenDayActivityTaskReward, { activityId, refId }, ({ task }) => {
      if (task) this.records.get(activityId)?.keepTasks([task]);
    });

  sendCmdSevenDayActivityActiveRewardReqMsg = (activityId: string, refId: number) =>
    request(CmdCode.SevenDayActivityActiveReward, { activityId, refId }, ({ activeReward }) =>
      this.keep(activityId, { activeReward }),
    );

  private keep(activityId: string, news: Partial<Pick<SevenDayVO, 'purchasedGift' | 'activeReward' | 'ignoreTips'>>) {
    const record = this.records.get(activityId);
    if (record) Object.assign(record, news);
  }
}
