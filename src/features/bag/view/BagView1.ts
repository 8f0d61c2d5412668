/*
 * Lists the items of the one kind given as the view's argument, in the bag's own layout. The
 * selector of kinds is hidden, because the list is filled once, when the view opens.
 */
import { BagProxy } from '#data/item/BagProxy';
import { BaseMediator } from '#framework/view/BaseMediator';
import { BagViewUI } from '#ui/bag/BagView';
import { showCounters, showItems } from './bagParts';

/** All items of one kind, for activities. */
export class BagView1 extends BaseMediator<BagViewUI, number> {
  static override readonly NAME: string = 'BagView1';

  override init(): void {
    this.setViewComponent(new BagViewUI());
  }

  protected override onInitUI(): void {
    const { boxFit, listItemSelect, listItem } = this.ui;
    this.fitItemsTopHeight.push(boxFit);
    listItemSelect.visible = false;
    showCounters(this.ui);
    showItems(listItem, BagProxy.re.getTypeItemVOs(this.args));
  }
}
