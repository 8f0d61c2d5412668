import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { enoughColour } from '#kit/look';
import { ShopConfirmRefreshViewUI } from '#ui/shop/ShopConfirmRefreshView';

/** Asks the player to confirm a shop refresh that costs diamonds. */
export class ShopConfirmRefreshView extends view(ShopConfirmRefreshViewUI)<
  readonly [diamonds: number, refresh: () => void]
> {
  protected override updateUI(): void {
    const { txtPrice, btnOK, btnCancel } = this.ui;
    const [diamonds, refresh] = this.args;
    txtPrice.text = diamonds;
    txtPrice.color = enoughColour(ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.DIAMONDS), diamonds);
    for (const button of [btnOK, btnCancel]) {
      button.clickHandler = () => {
        trackTap(button, this.mediatorName);
        this.destroy();
        if (button === btnOK) refresh();
      };
    }
  }
}
