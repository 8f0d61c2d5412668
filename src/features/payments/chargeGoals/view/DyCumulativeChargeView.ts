import { goalClaims } from '#features/activities/activity/goalClaims';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { DyCumulativeChargeViewUI } from '#ui/chargeGoals/DyCumulativeChargeView';
import { type ChargeGoals, DyCumulativeChargeProxy } from '../DyCumulativeChargeProxy';

const TIME_FORMAT = 'MM/dd hh:mm';

/** Shows the rewards for payments during an activity. */
export class DyCumulativeChargeView extends view(
  DyCumulativeChargeViewUI,
  eOpenRefId.DyCumulativeCharge,
  ActivityRecordPage,
) {
  protected readonly records = DyCumulativeChargeProxy.re.records;

  protected override begin({ activity }: ChargeGoals): void {
    this.ui.titleName.text = activity.title;
    this.ui.lbTime.text = `${Language.p44}:${TimerUtils.period(activity.startTime, activity.endTime, TIME_FORMAT)}`;
  }

  protected override show({ activity, chargeReward: taken, chargeVipExp: now, goals }: ChargeGoals): void {
    const { re } = DyCumulativeChargeProxy;
    const rows = goals.map((row) => ({ ...row, label: row.desc, goal: row.vipExp }));
    const { closed } = activity;
    // Link to the shop only during the activity, because payments before or after the activity don't count.
    const open = closed ? { openLabel: closed } : { openLabel: Language.p202, way: eGetWayType.RECHARGE_DIAMOND };
    this.ui.list.array = goalClaims(rows, {
      now,
      taken,
      ...open,
      take: (refId) => re.sendDyCumulativeChargeTakeReward(activity.activityId, refId),
    });
  }
}
