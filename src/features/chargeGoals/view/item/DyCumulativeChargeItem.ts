import { ItemUtils } from '#data/item/ItemUtils';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { showClaim } from '#kit/view/claim';
import { DyCumulativeChargeItemUI } from '#ui/dynamicActivity/dyCumulativeCharge/item/DyCumulativeChargeItem';
import { type ChargeGoal, DyCumulativeChargeProxy } from '../../DyCumulativeChargeProxy';
import { CLAIM_STATE } from '../claimState';

interface Shown {
  readonly activityId: string;
  readonly goal: ChargeGoal;
}

/** So much to be paid, and what that brings. */
export class DyCumulativeChargeItem extends DyCumulativeChargeItemUI {
  override $varName = 'DyCumulativeChargeItem';

  set dataSource(shown: Shown | undefined) {
    if (shown) this.show(shown);
  }

  private show({ activityId, goal }: Shown): void {
    const { re } = DyCumulativeChargeProxy;
    this.lbDesc.text = goal.desc;
    showClaim(this, {
      state: CLAIM_STATE[re.stateOf(activityId, goal)],
      now: re.getDyCumulativeChargeInfo(activityId)?.chargeVipExp ?? 0,
      goal: goal.vipExp,
      rewards: ItemUtils.design2itemList(goal.reward),
      way: eGetWayType.RECHARGE_DIAMOND,
      openLabel: Language.p202,
      take: () => re.sendDyCumulativeChargeTakeReward(activityId, goal.refId),
    });
  }
}
