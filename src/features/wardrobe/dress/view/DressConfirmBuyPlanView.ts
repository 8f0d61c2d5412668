import { view } from '#framework/view/view';
import { DressConfirmBuyPlanViewUI } from '#ui/dress/DressConfirmBuyPlanView';

/** Asks the player to confirm the purchase of another outfit plan, a slot for a saved outfit. */
export class DressConfirmBuyPlanView extends view(DressConfirmBuyPlanViewUI)<
  readonly [price: number, buy: () => void]
> {
  protected override updateUI(): void {
    const { txtPrice, btnOK, btnClose2 } = this.ui;
    const [price, buy] = this.args;
    txtPrice.text = `${price}`;
    btnClose2.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => {
      buy();
      this.destroy();
    };
  }
}
