import { ItemUtils } from '#data/item/ItemUtils';
import { byGoalState, goalState } from '#features/activities/activity/StepRules';
import { CyclicityType } from '#framework/enums/activities';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { CyclicityChargeViewUI } from '#ui/fair/CyclicityChargeView';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';
import { FairPage } from './FairPage';

/** Page of the fair with rewards for real-money payments. */
export class CyclicityChargeView extends view(CyclicityChargeViewUI, 0, FairPage) {
  protected readonly kind = CyclicityType.charge;

  protected override show({ charges, chargeReward, chargeVipExp }: FairRecord): void {
    const { re } = CyclicityActivityProxy;
    this.ui.list.array = charges
      .map((row) => ({ ...row, state: goalState({ refId: row.refId, goal: row.vipExp }, chargeVipExp, chargeReward) }))
      .sort(byGoalState)
      .map(
        ({ refId, desc, vipExp, showProgress, reward, state }): NamedClaim => ({
          label: desc,
          state,
          now: chargeVipExp,
          goal: vipExp,
          progress: `${Number(((showProgress * chargeVipExp) / vipExp).toFixed(2))}/${showProgress}`,
          rewards: ItemUtils.design2itemList(reward),
          way: eGetWayType.RECHARGE_DIAMOND,
          isOver: re.isOver,
          take: () => re.sendCyclicityActivityTakeChargeReward(refId),
        }),
      );
  }
}
