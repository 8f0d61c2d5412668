import { view } from '#framework/view/view';
import { CommonClothingActivityPreViewUI } from '#ui/dress/CommonClothingActivityPreView';
import { DressHelper } from '../DressHelper';
import { ClothingSuitRefMgr } from '../DressRefs';

/** Between the caller's backdrop and the figure. */
const SUIT_GROUND_AT = 1;

/** A suit as large as the screen, with nothing around it. Any tap leads back. */
export class CommonClothingActivityPreView extends view(CommonClothingActivityPreViewUI)<
  readonly [suit: number, backdrop: string]
> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.on('click', this, () => this.destroy());
  }

  protected override updateUI(): void {
    const { boxAvatar, imgBg } = this.ui;
    const [suit, backdrop] = this.args;
    imgBg.skin = backdrop;
    const clothes = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? [];
    DressHelper.putModelWithClothes(boxAvatar, clothes, () => this.setFemaleBg([suit], SUIT_GROUND_AT));
  }
}
