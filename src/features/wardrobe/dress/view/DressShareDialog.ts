import { view } from '#framework/view/view';
import { DressShareDialogUI } from '#ui/dress/DressShareDialog';
import { DressHelper } from '../DressHelper';
import { DressUtil } from '../DressUtil';

/** Shows an outfit that a player shared in the chat. A tap closes the dialog. */
export class DressShareDialog extends view(DressShareDialogUI)<readonly [bg: string, clothes: readonly number[]]> {
  protected override onInitUI(): void {
    this.ui.mouseEnabled = true;
    this.ui.on('click', this, this.destroy);
  }

  protected override updateUI(): void {
    const [bg, clothes] = this.args;
    this.ui.imgBG.skin = DressUtil.receivedBackdrop(bg);
    DressHelper.putModelWithClothes(this.ui.boxAvatar, DressUtil.receivedClothes(clothes));
  }
}
