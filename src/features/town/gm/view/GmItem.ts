import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { GmItemUI } from '#ui/gm/GmItem';
import { GmUtils } from '../GmUtils';

/** An item that a tester may give herself. */
export class GmItem extends GmItemUI {
  set dataSource(row: ReturnType<typeof ItemRefMgr.it.getItemRefsAll>[number]) {
    this.uiItem.setData(ItemUtils.design2itemList(GmUtils.combinationItemGm(row.refId))[0]);
    this.uiItem.showTipsEnable = false;
    this.labName.text = row.name;
  }
}
