import { GlobalData } from '#data/player/GlobalData';
import { call } from '#engine/Handler';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { view } from '#framework/view/view';
import { GlobalTalentChatDialogUI } from '#ui/globalTalent/GlobalTalentChatDialog';
import { type ThanksArgs, thanksOf } from './GlobalTalentGiveDialog';

/** Shows the player, in the current outfit, answering a friend who has thanked for a gift. */
export class GlobalTalentChatDialog extends view(GlobalTalentChatDialogUI)<ThanksArgs> {
  protected override updateUI(): void {
    const { ui } = this;
    ui.lbName.text = GlobalData.player.nickname;
    ui.lbDesc.text = thanksOf(this.args[0])?.desc1 ?? '';
    void ui.figure.wear(DressProxy.re.getDressClothes());
  }

  protected override onClose(): void {
    call(this.args[1]);
  }
}
