import { clock } from '#engine/Clock';
import { view } from '#framework/view/view';
import { DressConfirmBuyClothesViewUI } from '#ui/dress/DressConfirmBuyClothesView';
import { DressHelper } from '../DressHelper';
import { DressShopItemInfo } from '../DressShopItemInfo';

/** The next question waits until this one is gone. */
const PAUSE_MS = 50;

/** Whether to buy what hangs in the wardrobe already. */
export class DressConfirmBuyClothesView extends view(DressConfirmBuyClothesViewUI)<
  readonly [buy: () => void, from: string, shopItemId: number]
> {
  protected override updateUI(): void {
    const { ui } = this;
    const [buy, , shopItemId] = this.args;
    const piece = DressShopItemInfo.newInit(shopItemId)?.clothing;
    ui.txtName.text = piece?.name ?? '';
    if (piece) DressHelper.putClothes(piece.refId, ui.boxClothes);
    ui.btnClose2.clickHandler = () => this.destroy();
    ui.btnOK.clickHandler = () => {
      this.destroy();
      clock.once(PAUSE_MS, null, buy);
    };
  }
}
