import { bindTap } from '#kit/dialog/bindTap';
import { FilledDialog } from '#kit/dialog/FilledDialog';
import { ShopConfirmRefreshViewUI } from '#ui/shop/ShopConfirmRefreshView';

/** Whether to spend diamonds on other goods. */
export class ShopConfirmRefreshView extends FilledDialog<
  ShopConfirmRefreshViewUI,
  readonly [diamonds: number, refresh: () => void]
> {
  static override readonly NAME: string = 'ShopConfirmRefreshView';

  protected readonly layout = ShopConfirmRefreshViewUI;

  protected updateUI(): void {
    const { txtPrice, btnOK, btnCancel } = this.ui;
    const [diamonds, refresh] = this.args;
    txtPrice.text = diamonds;
    btnOK.clickHandler = () => {
      bindTap(btnOK, this.mediatorName);
      this.destroy();
      refresh();
    };
    btnCancel.clickHandler = () => {
      bindTap(btnCancel, this.mediatorName);
      this.destroy();
    };
  }
}
