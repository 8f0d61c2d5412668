import { ItemUtils } from '#data/item/ItemUtils';
import { CyclicityType } from '#framework/enums/activities';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { CyclicityChargeViewUI } from '#ui/cyclicityActivity/CyclicityChargeView';
import { inStepOrder, stepState } from '../../activity/StepRules';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { cyclicityActivityChargeRef } from '../tables';
import { FairPage } from './FairPage';
import type { FairGoal } from './item/CyclicityGoalItem';

/** What is reached by paying while the fair lasts. */
export class CyclicityChargeView extends FairPage<CyclicityChargeViewUI> {
  static override readonly NAME: string = 'CyclicityChargeView';
  static override readonly layout = CyclicityChargeViewUI;
  protected readonly kind = CyclicityType.charge;

  protected show(): void {
    const { re } = CyclicityActivityProxy;
    const { chargeVipExp, chargeReward } = re.info;
    this.ui.list.array = re
      .getRef(cyclicityActivityChargeRef)
      .map((row) => ({ ...row, state: stepState({ refId: row.refId, goal: row.vipExp }, chargeVipExp, chargeReward) }))
      .sort(inStepOrder)
      .map(
        ({ refId, desc, vipExp, showProgress, reward, state }): FairGoal => ({
          desc,
          state,
          now: chargeVipExp,
          goal: vipExp,
          progress: `${(showProgress * chargeVipExp) / vipExp}/${showProgress}`,
          rewards: ItemUtils.design2itemList(reward),
          way: eGetWayType.RECHARGE_DIAMOND,
          take: () => re.sendCyclicityActivityTakeChargeReward(refId),
        }),
      );
  }
}
