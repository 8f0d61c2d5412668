import { view } from '#framework/view/view';
import { bindTap } from '#kit/dialog/bindTap';
import { ShopConfirmRefreshViewUI } from '#ui/shop/ShopConfirmRefreshView';

/** Whether to spend diamonds on other goods. */
export class ShopConfirmRefreshView extends view(ShopConfirmRefreshViewUI)<
  readonly [diamonds: number, refresh: () => void]
> {
  protected override updateUI(): void {
    const { txtPrice, btnOK, btnCancel } = this.ui;
    const [diamonds, refresh] = this.args;
    txtPrice.text = diamonds;
    for (const button of [btnOK, btnCancel]) {
      button.clickHandler = () => {
        bindTap(button, this.mediatorName);
        this.destroy();
        if (button === btnOK) refresh();
      };
    }
  }
}
