/*
 * Fills one counter cell with an item's name, icon, owned amount and a look chosen by item id.
 * `dataSource` forwards ids other than 0 to `setData`, which works out the whole cell from the id
 * and keeps no state of its own.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { MathUtil } from '#framework/util/MathUtil';
import { BuildingStarPearOrchardNumItemUI } from '#ui/buildingStar/item/BuildingStarPearOrchardNumItem';
import { JI_JI, PI_LAO, XIN_QING } from '../../BuildingStarRules';

const STYLES: Readonly<Record<number, readonly [frame: string, stroke: string]>> = {
  [XIN_QING]: ['ui/buildingStar/zxl_30_3.png', '#e37774'],
  [JI_JI]: ['ui/buildingStar/zxl_30_1.png', '#50bd45'],
  [PI_LAO]: ['ui/buildingStar/zxl_30_2.png', '#d09b56'],
};

/** Counter for the player's mood, enthusiasm or fatigue. */
export class BuildingStarPearOrchardNumItem extends BuildingStarPearOrchardNumItemUI {
  set dataSource(itemId: number) {
    if (itemId) this.setData(itemId);
  }

  setData(itemId: number): void {
    const item = new ItemVO(itemId);
    // An id without an entry in `STYLES` doesn't throw: `?? []` gives the destructuring something
    // to read, and the defaults take over.
    const [frame = '', stroke = ''] = STYLES[itemId] ?? [];
    this.labName.text = item.itemName;
    this.imgItem.skin = item.getItemIcon();
    this.labNum.text = MathUtil.brief(ItemUtils.getResItemNum(itemId));
    this.imgIcon.skin = frame;
    for (const label of [this.labName, this.labNum]) label.strokeColor = stroke;
  }
}
