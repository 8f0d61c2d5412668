import { ItemUtils } from '#data/item/ItemUtils';
import { eReceiveStatus } from '#framework/enums/views';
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
    const status = re.stateOf(activityId, goal);
    this.lbDesc.text = goal.desc;
    showClaim(this, {
      state: CLAIM_STATE[status],
      now: re.getDyCumulativeChargeInfo(activityId)?.chargeVipExp ?? 0,
      goal: goal.vipExp,
      rewards: ItemUtils.design2itemList(goal.reward),
      way: eGetWayType.RECHARGE_DIAMOND,
      take: () => re.sendDyCumulativeChargeTakeReward(activityId, goal.refId),
    });
    if (status === eReceiveStatus.notReceive) this.btnTake.label = Language.p202;
  }
}
