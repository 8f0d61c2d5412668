import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { showClaim } from '#kit/view/claim';
import { DyRechargeActivityCommonItemUI } from '#ui/dynamicActivity/dyRechargeActivity/item/DyRechargeActivityCommonItem';
import { DyRechargeActivityProxy } from '../../DyRechargeActivityProxy';
import type { DyRechargeActivityVO, RechargeGoal } from '../../DyRechargeActivityVO';

interface Row extends RechargeGoal {
  readonly record: DyRechargeActivityVO;
}

/** What some money, or some days, bring. */
export class DyRechargeActivityCommonItem extends DyRechargeActivityCommonItemUI {
  override $varName = 'DyRechargeActivityCommonItem';

  set dataSource(row: Row | undefined) {
    if (!row) return;
    const { record, refId, target, title } = row;
    const { activityId, activityType } = record;
    this.lbDesc.text = title;
    showClaim(this, {
      ...row,
      goal: target,
      way: eGetWayType.RECHARGE_DIAMOND,
      openLabel: Language.p202,
      take: () => DyRechargeActivityProxy.re.takeReward(activityId, activityType, refId),
    });
  }
}
