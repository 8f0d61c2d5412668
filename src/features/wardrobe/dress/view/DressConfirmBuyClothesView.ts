import { clock } from '#engine/Clock';
import { view } from '#framework/view/view';
import { DressConfirmBuyClothesViewUI } from '#ui/dress/DressConfirmBuyClothesView';
import { DressHelper } from '../DressHelper';
import { DressShopItemInfo } from '../DressShopItemInfo';

/** Delay before the purchase continues, so that this dialog has closed before the next one opens. */
const PAUSE_MS = 50;

/** Asks the player to confirm the purchase of a piece that the player already owns. */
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
