import { BagProxy } from '#data/item/BagProxy';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BagViewUI } from '#ui/bag/BagView';
import { showBagItems } from './bagParts';

/** Bag that shows only items of one type, such as the items of an activity. */
export class BagView1 extends view(BagViewUI)<number> {
  static override readonly NAME: string = 'BagView1';

  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: this.updateUI };
  }

  protected override updateUI(): void {
    const { listItemSelect, listItem } = this.ui;
    listItemSelect.visible = false;
    const items = BagProxy.re.getTypeItemVOs(this.args);
    showBagItems(listItem, items);
  }
}
