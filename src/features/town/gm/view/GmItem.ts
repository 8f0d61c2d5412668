import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { GmItemUI } from '#ui/gm/GmItem';
import { GmUtils } from '../GmUtils';

/** Item in the list of the testers' tools. A tap selects the command that adds this item to the bag. */
export class GmItem extends GmItemUI {
  set dataSource(row: ReturnType<typeof ItemRefMgr.it.getItemRefsAll>[number]) {
    this.uiItem.setData(ItemUtils.design2itemList(GmUtils.combinationItemGm(row.refId))[0]);
    this.uiItem.showTipsEnable = false;
    this.labName.text = row.name;
  }
}
