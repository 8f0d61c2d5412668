import { goalClaims } from '#features/activities/activity/goalClaims';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { view } from '#framework/view/view';
import { SubRechargeUI } from '#ui/activityRank/SubRecharge';
import { ActivityRankProxy } from '../ActivityRankProxy';
import { type ForwardRankVO, goalProgress } from '../ForwardRankVO';
import { SpendingContestTab } from './SpendingContestTab';

/** Tab with rewards for payments during the activity. */
export class SubRecharge extends view(SubRechargeUI, 0, SpendingContestTab) {
  protected show({ payInfo, rows }: ForwardRankVO): void {
    const goals = rows.payments.map((row) => ({ ...row, label: row.desc.replace('#', `${row.goal}`) }));
    this.ui.list.array = goalClaims(goals, {
      ...goalProgress(payInfo),
      way: eGetWayType.RECHARGE_DIAMOND,
      take: (refId) => ActivityRankProxy.re.sendForwardRankAccPayReward(refId),
    });
  }
}
