import type { Node } from '#engine/Node';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestTeamItemCellUI } from '#ui/invest/item/InvestTeamItemCell';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr } from '../../InvestRefMgr';
import type { InvestTalentVO } from '../../InvestTalentVO';
import { partnerOf } from '../members';

/** Passes the number of attacks left to `show`, or a countdown to the next attack if there are none. */
export function showAttacks(node: Node, talent: InvestTalentVO, show: (text: string, isRested: boolean) => void): void {
  const { atkCount: most } = InvestRefMgr.it.getConfig();
  const end = talent.atkCount > 0 ? 0 : talent.recoveryTime;
  countdown(node, end, (left) => {
    if (left > 0) show(TimerUtils.leftTime(left), false);
    else show(`${Math.max(1, talent.atkCount)}/${most}`, true);
  });
}

/** A member of one of the player's teams, with the attacks left. */
export class InvestTeamItemCell extends InvestTeamItemCellUI {
  set dataSource(member: { readonly talentId: number } | null | undefined) {
    const talent = member ? InvestProxy.re.getInvestInfoVO?.getTalentVO(member.talentId) : undefined;
    this.item.dataSource = talent && partnerOf(talent.talentId);
    this.box.visible = talent !== undefined;
    // The cell may still run the countdown of another partner.
    stopCountdown(this);
    this.item.gray = false;
    if (!talent) return;
    showAttacks(this, talent, (text, isRested) => {
      this.lblTimer.text = text;
      this.item.gray = !isRested;
    });
  }
}
