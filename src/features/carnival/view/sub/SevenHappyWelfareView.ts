import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { showClaim } from '#kit/view/claim';
import { SevenHappyWelfareViewUI } from '#ui/sevenHappy/sub/SevenHappyWelfareView';
import { type CarnivalCharge, chargeKey } from '../../CarnivalRules';
import { SevenHappyProxy } from '../../SevenHappyProxy';
import type { SevenHappyVO } from '../../SevenHappyVO';

const ORDER = ['ready', 'open', 'done', 'missed'];

/** The gift of a day, and what paying brings on it. */
export class SevenHappyWelfareView extends SevenHappyWelfareViewUI {
  setData(day: number, record: SevenHappyVO): void {
    const rows = record.chargesOn(day);
    const rank = (row: CarnivalCharge): number => ORDER.indexOf(record.chargeState(row));
    const free = rows.find(({ targetCharge }) => targetCharge === 0);
    this.list.array = rows.filter((row) => row !== free).sort((a, b) => rank(a) - rank(b));
    this.gift.visible = !!free;
    if (!free) return;
    this.gift.lbDesc.text = Language.giftOfDay;
    showClaim(this.gift, {
      state: record.chargeState(free) === 'done' ? 'done' : 'ready',
      now: 0,
      goal: 1,
      rewards: ItemUtils.design2itemList(free.reward),
      take: () =>
        SevenHappyProxy.re.sendCmdSevenHappyTakeChargeRewardReqMsg(record.dynamicVO.activityId, chargeKey(free)),
    });
  }
}
