import { view } from '#framework/view/view';
import { CommonClothingActivityPreViewUI } from '#ui/dress/CommonClothingActivityPreView';
import { DressHelper } from '../DressHelper';
import { ClothingSuitRefMgr } from '../DressRefs';

/** Child index of the suit's own background, which lies between the picture `backdrop` and the figure. */
const SUIT_BACKGROUND_INDEX = 1;

/** Full-screen preview of a suit, for example in outfit events and lotteries. A tap closes the preview. */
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
    DressHelper.putModelWithClothes(boxAvatar, clothes, () => this.setFemaleBg([suit], SUIT_BACKGROUND_INDEX));
  }
}
