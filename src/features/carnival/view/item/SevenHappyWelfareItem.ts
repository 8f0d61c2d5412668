import { ItemUtils } from '#data/item/ItemUtils';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showClaim } from '#kit/view/claim';
import { SevenHappyWelfareItemUI } from '#ui/sevenHappy/item/SevenHappyWelfareItem';
import { type CarnivalCharge, chargeKey } from '../../CarnivalRules';
import { SevenHappyProxy } from '../../SevenHappyProxy';

/** So much to be paid on one day, and what that brings. */
export class SevenHappyWelfareItem extends SevenHappyWelfareItemUI {
  override $varName = 'SevenHappyWelfareItem';

  set dataSource(row: CarnivalCharge | undefined) {
    const { re } = SevenHappyProxy;
    const record = re.sevenHappyVO;
    if (!row || !record) return;
    const state = record.chargeState(row);
    const isMissed = state === 'missed';
    this.lbDesc.text = StringUtil.format(Language.y154, row.targetChargeShow);
    showClaim(this, {
      state: isMissed ? 'open' : state,
      now: record.paidOn(row.days),
      goal: row.targetCharge,
      rewards: ItemUtils.design2itemList(row.reward),
      ...(isMissed ? { openLabel: Language.missed } : { openLabel: Language.p202, way: eGetWayType.RECHARGE_DIAMOND }),
      take: () => re.sendCmdSevenHappyTakeChargeRewardReqMsg(record.dynamicVO.activityId, chargeKey(row)),
    });
  }
}
