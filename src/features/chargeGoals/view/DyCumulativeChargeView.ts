import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DyCumulativeChargeViewUI } from '#ui/dynamicActivity/dyCumulativeCharge/DyCumulativeChargeView';
import { goalClaims } from '../../activity/goalClaims';
import { activityView } from '../../activity/view/activityView';
import { DyCumulativeChargeProxy } from '../DyCumulativeChargeProxy';

const { DyCumulativeCharge } = CmdEnumActivityType;
const MOMENT = 'MM/dd hh:mm';

/** Rewards for all that is paid in a few days. */
export class DyCumulativeChargeView extends activityPage(
  DyCumulativeChargeViewUI,
  DyCumulativeCharge,
  eOpenRefId.DyCumulativeCharge,
) {
  private activityId = '';

  protected override listens(): Listens {
    const { DyCumulativeChargeInfo, DyCumulativeChargeTakeReward, DyCumulativeChargeBc } = CmdCode;
    return {
      ...on([DyCumulativeChargeInfo, DyCumulativeChargeTakeReward, DyCumulativeChargeBc], this.updateUI),
      // Its own end is told by `activityView`.
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => {
        if (activityId !== this.activityId) this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const activity = activityView(this, DyCumulativeCharge);
    if (!activity) return;
    const { lbTime, titleName } = this.ui;
    const [start, end] = [activity.startTime, activity.endTime].map((time) => TimerUtils.format(time, MOMENT));
    this.activityId = activity.activityId;
    titleName.text = activity.title;
    lbTime.text = `${Language.p44}:${start}-${end}`;
    void DyCumulativeChargeProxy.re.sendDyCumulativeChargeInfo(activity.activityId);
  }

  protected override updateUI(): void {
    const { re } = DyCumulativeChargeProxy;
    const record = re.getDyCumulativeChargeInfo(this.activityId);
    if (!record) return;
    const goals = record.goals.map((row) => ({ ...row, label: row.desc, goal: row.vipExp }));
    this.ui.list.array = goalClaims(goals, {
      ...{ now: record.now, taken: record.taken },
      ...{ way: eGetWayType.RECHARGE_DIAMOND, openLabel: Language.p202 },
      take: (refId) => re.sendDyCumulativeChargeTakeReward(this.activityId, refId),
    });
  }
}
