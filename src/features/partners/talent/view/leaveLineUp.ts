import type { Node } from '#engine/Node';
import { companionSlots } from '#features/partners/companion/companionSlots';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView, submit } from '#kit/view/tap';
import { TalentProxy } from '../TalentProxy';
import { TalentUtil } from '../TalentUtil';

/** Removes a partner from the line-up. If anything was spent on the partner, first offers a reset with a refund. */
export function leaveLineUp(button: Node, talent: number): void {
  if (TalentProxy.re.getTypeTalentInfoVOs(true).length <= 1) {
    gameHooks.showTips(Language.p748);
    return;
  }
  const leave = () => submit(button, () => TalentProxy.re.sendTalentOnBattle(talent, false));
  // Take back the partner's vehicle and pet, so that other partners can use them.
  const leaveWithNothing = async (): Promise<void> => {
    if (await leave()) for (const place of Object.values(companionSlots)) await place.takeBack(talent);
  };
  const refund = TalentUtil.getRebuildReward(talent);
  if (refund.length === 0) {
    void leaveWithNothing();
    return;
  }
  const leaveAndReset = async (): Promise<void> => {
    if (await leave()) await submit(button, () => TalentProxy.re.sendTalentReset(talent));
  };
  const { x20, p757, x21 } = Language;
  pushView(button, 'TalentRebuildDialog', {
    text: x20,
    refund,
    confirm: leaveAndReset,
    confirmLabel: x21,
    second: leave,
    secondLabel: p757,
  });
}
