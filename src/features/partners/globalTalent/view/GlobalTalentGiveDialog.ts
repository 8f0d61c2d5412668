import { type Callback, call } from '#engine/Handler';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { GlobalTalentGiveDialogUI } from '#ui/globalTalent/GlobalTalentGiveDialog';
import { GlobalTalentProxy } from '../GlobalTalentProxy';
import { type GlobalTalentLevelRef, GlobalTalentLevelRefMgr } from '../GlobalTalentRefs';

/** Friend who was given a gift, and a function to call when the thank-you dialogs are closed. */
export type ThanksArgs = readonly [talent: number, closed?: Callback];

/** Finds the text with which a friend thanks for a gift, and the player's answer, at the current friendship level. */
export const thanksOf = (talent: number): GlobalTalentLevelRef | null =>
  GlobalTalentLevelRefMgr.it.getGlobalTalentLevelRefById(
    GlobalTalentProxy.re.getTalent(talent)?.levelVO?.level ?? 1,
    talent,
  );

/** Shows a friend's thanks for a gift. The player's answer, if any, follows in `GlobalTalentChatDialog`. */
export class GlobalTalentGiveDialog extends view(GlobalTalentGiveDialogUI, eOpenRefId.globalTalent)<ThanksArgs> {
  protected override listens(): EventHandlers {
    const { GlobalTalentList, GlobalTalentGift, GlobalTalentFocus, GlobalTalentBuyGiftStrength } = CmdCode;
    return onAny([GlobalTalentList, GlobalTalentGift, GlobalTalentFocus, GlobalTalentBuyGiftStrength], this.updateUI);
  }

  protected override updateUI(): void {
    const { ui, args } = this;
    const [id] = args;
    ui.lbName.text = TalentRefMgr.it.getTalentRefById(id)?.name ?? '';
    ui.imgTalent.skin = PathUtil.getPaintingLargeBg({ talentId: id });
    ui.lbDesc.text = thanksOf(id)?.desc ?? '';
  }

  protected override onClose(): void {
    const [id, closed] = this.args;
    if (thanksOf(id)?.desc1) ViewMgr.it.push('GlobalTalentChatDialog', [id, closed]);
    else call(closed);
  }
}
