import { type Callback, call } from '#engine/Handler';
import { view } from '#framework/view/view';
import { ItemSelectOrderDialogUI } from '#ui/item/ItemSelectOrderDialog';
import type { QualityItem } from './item/QualityItem';

/** Number of pets that the player owns of each quality (1 to 4), and a callback for the selected qualities. */
export type SelectOrderArgs = readonly [owned: readonly number[], callback: Callback];

/** Lets the player select qualities (`order` in the code), for example to sell all pets of these qualities. */
export class ItemSelectOrderDialog extends view(ItemSelectOrderDialogUI)<SelectOrderArgs> {
  protected override onInitUI(): void {
    const [owned, callback] = this.args;
    const { listQuality, btnOK } = this.ui;
    listQuality.multiSelectEnable = true;
    listQuality.addRenderFn((cell: QualityItem, index: number) => cell.show(index + 1, owned[index]!));
    listQuality.array = owned;
    btnOK.clickHandler = () => {
      const orders = listQuality.multiSelectedIndex.map((index) => index + 1);
      this.destroy();
      call(callback, orders);
    };
  }
}
