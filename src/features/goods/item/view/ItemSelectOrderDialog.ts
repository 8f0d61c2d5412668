import { type Callback, call } from '#engine/Handler';
import { view } from '#framework/view/view';
import { ItemSelectOrderDialogUI } from '#ui/item/ItemSelectOrderDialog';
import type { QualityItem } from './item/QualityItem';

/** The callback hears the chosen qualities, in the order in which they were ticked. */
export type SelectOrderArgs = readonly [owned: readonly number[], callback: Callback];

/** Picks any of the qualities 1 to 4. */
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
