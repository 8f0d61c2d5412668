import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { DressShareViewUI } from '#ui/dress/DressShareView';
import { DressHelper } from '../DressHelper';
import { DressProxy } from '../DressProxy';

/** Preview of the player's outfit before it is shared. */
export class DressShareView extends view(DressShareViewUI)<readonly [bg: string, clothes: readonly number[]]> {
  protected override onInitUI(): void {
    const { btnShare } = this.ui;
    btnShare.clickHandler = () => {
      const [bg, clothes] = this.args;
      if (clothes.length === 0) return;
      DressProxy.re.setShareClothes(bg, clothes);
      pushView(btnShare, 'DressShareSelectDialog');
    };
  }

  protected override updateUI(): void {
    const { imgBG, boxAvatar, btnShare } = this.ui;
    const [bg, clothes] = this.args;
    imgBG.skin = bg;
    btnShare.visible = false;
    DressHelper.showDressed(this, boxAvatar, clothes, () => {
      btnShare.visible = true;
    });
  }
}
