import type { Node } from '#engine/Node';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestTeamItemCellUI } from '#ui/invest/item/InvestTeamItemCell';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr } from '../../InvestRefMgr';
import type { InvestTalentVO } from '../../InvestTalentVO';
import { partnerOf } from '../members';

/** Attacks that a partner has left, or how long until she can attack again. */
export function showAttacks(node: Node, talent: InvestTalentVO, show: (text: string, isRested: boolean) => void): void {
  const { atkCount: most } = InvestRefMgr.it.getConfig();
  const end = talent.atkCount > 0 ? 0 : talent.recoveryTime;
  countdown(node, end, (left) => {
    if (left > 0) show(TimerUtils.leftTime(left), false);
    else show(`${Math.max(1, talent.atkCount)}/${most}`, true);
  });
}

/** A place in one of her teams, with the attacks that whoever sits there has left. */
export class InvestTeamItemCell extends InvestTeamItemCellUI {
  set dataSource(member: { readonly talentId: number } | null | undefined) {
    const talent = member ? InvestProxy.re.getInvestInfoVO?.getTalentVO(member.talentId) : undefined;
    this.item.dataSource = talent && partnerOf(talent.talentId);
    this.box.visible = talent !== undefined;
    // Whoever sat here before may still be tired.
    stopCountdown(this);
    this.item.gray = false;
    if (!talent) return;
    showAttacks(this, talent, (text, isRested) => {
      this.lblTimer.text = text;
      this.item.gray = !isRested;
    });
  }
}
