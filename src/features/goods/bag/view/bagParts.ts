import type { ItemVO } from '#data/item/ItemVO';
import type { List } from '#engine/ui/List';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { kitHooks } from '#kit/hooks';
import { ItemBox } from '#kit/item/ItemBox';
import { CmdItemType } from '#protocol/net';

const COLUMNS = 5;
/** Minimum number of rows in the bag. Empty boxes fill the rest of the screen. */
const MIN_ROWS = 8;

/** Sorts items by the column `group` of the item table, then by quality from high to low. */
function bagOrder(a: ItemVO, b: ItemVO): number {
  const group = (item: ItemVO): number => item.getItemConfig()?.group ?? 0;
  return group(a) - group(b) || b.order - a.order || a.itemRefId - b.itemRefId;
}

/** Shows items in the bag's grid, and handles taps on them. Fills the last rows with empty boxes. */
export function showBagItems(list: List<ItemVO | null, ItemBox>, items: readonly ItemVO[]): void {
  const lines = Math.max(MIN_ROWS, Math.ceil(items.length / COLUMNS));
  const empty = items.length > 0 ? lines * COLUMNS - items.length : 0;
  list.itemRender = ItemBox;
  list.repeatX = COLUMNS;
  list.renderHandler = showBox;
  list.tapHandler = (item, cell) => {
    if (!item) return;
    if (item.itemType === CmdItemType.cdkeyGift) kitHooks.queueGiftCode(item);
    const news = kitHooks.newItems.get(item.itemRefId);
    if (!news?.isNew()) return;
    news.see();
    cell.showRedPointView();
    EventCenter.event(NotifyName.CLICK_BAG_ITEM);
  };
  list.array = [...[...items].sort(bagOrder), ...Array<null>(empty).fill(null)];
}

function showBox(box: ItemBox): void {
  box.showOperation = true;
  box.showRedPointView();
}
