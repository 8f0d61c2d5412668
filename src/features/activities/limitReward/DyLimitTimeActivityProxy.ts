import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { DynamicActivityState } from '#framework/enums/activities';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type DyLimitTimeActivityRewardVO, DyLimitTimeActivityVO } from './DyLimitTimeActivityVO';
import { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from './tables';

const { ongoing, rewarding } = DynamicActivityState;
const TYPE = CmdEnumActivityType.DyLimitRewardActivity;

/** State of the limited-time activities that each reward one kind of progress, such as login days or spent diamonds. */
export class DyLimitTimeActivityProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyLimitTimeActivityProxy';
  declare static readonly re: DyLimitTimeActivityProxy;

  readonly records = createActivityRecords({
    type: TYPE,
    tables: { types: dyLimitRewardActivityTypeRef, giftRefs: dyLimitRewardActivityGiftRef },
    known: () => new DyLimitTimeActivityVO(),
    ask: (activityId) => this.sendLimitRewardActivityInfoReqMsg(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.DyLimitRewardActivityUpdateBc, (record, { info }) => info && record.update(info));
  }

  sendLimitRewardActivityInfoReqMsg = (activityId: string): Promise<unknown> =>
    this.records.fetch(
      CmdCode.DyLimitRewardActivityInfo,
      { activityId },
      (record, { info }) => info && record.update(info),
    );

  /** Claims a reward, or all available ones if `refId` is 0. */
  sendLimitRewardActivityRewardReqMsg = (activityId: string, refId = 0) =>
    request(CmdCode.DyLimitRewardActivityReward, { activityId, refId }, (answer) => {
      const record = this.getLimitRewadInfoVo(activityId);
      if (record) record.receivedGiftRefId = answer.refId;
    });

  /** Lists the running activities, sorted by the kind of progress that they reward. */
  getDyLimitTimeActivityVO = (): DyLimitTimeActivityVO[] => this.records.all.sort((a, b) => a.kind - b.kind);

  getLimitRewadInfoVo = (activityId: string): DyLimitTimeActivityVO | undefined =>
    activityId ? this.records.get(activityId) : undefined;

  getLimitTimeActivityRewardVO = (activityId: string): DyLimitTimeActivityRewardVO[] =>
    this.getLimitRewadInfoVo(activityId)?.rewards ?? [];

  /**
   * Returns the opening time of the activity and the end of the play phase. After the play phase, returns the end of
   * the reward phase instead. Both times are 0 if no activity is running.
   */
  getStartAndEndTime(): readonly [start: number, end: number] {
    const activity = DynamicActivityProxy.re.getActivityVOById(this.records.ids[0] ?? '');
    if (!activity) return [0, 0];
    const isPlay = DynamicActivityProxy.re.getActivityState(activity).state <= ongoing;
    return [activity.openTime, isPlay ? activity.endTime : activity.awardEndTime];
  }

  get activityState(): DynamicActivityState {
    const activity = DynamicActivityProxy.re.getActivityVO(TYPE);
    return activity ? DynamicActivityProxy.re.getActivityState(activity).state : DynamicActivityState.closed;
  }

  checkIsShowUI = (): boolean => [ongoing, rewarding].includes(this.activityState);
}
