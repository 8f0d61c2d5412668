import { RPMgr } from '#data/redpoint/RPMgr';
import { Image } from '#engine/ui/Image';
import type { Tab } from '#engine/ui/Tab';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { PathUtil } from '#framework/util/PathUtil';
import type { TitleResInfoItem } from '#kit/counter/TitleResInfoItem';
import type { ShopRef } from '../ShopRefs';

type Counters = Record<'viewRes' | 'viewRes1' | 'viewRes2', TitleResInfoItem>;

/** Shows the player's amounts of up to three currencies. Counters for which `itemIds` has no entry stay unchanged. */
export function showCurrencies({ viewRes, viewRes1, viewRes2 }: Counters, itemIds: readonly number[]): void {
  for (const [index, counter] of [viewRes, viewRes1, viewRes2].entries()) {
    const id = itemIds[index];
    if (id !== undefined) counter.dataSource = id;
  }
}

interface Shops {
  readonly shops: readonly ShopRef[];
  /** Shop to show at the beginning. If it isn't among `shops`, the first one is shown. */
  readonly shopId: number | null | undefined;
  badgeOf(shopId: number): string;
  show(shop: ShopRef): void;
}

/** Shows a tab for each shop. A tap on a locked shop shows its condition and keeps the current tab. */
export function showShopTabs(tab: Tab, { shops, shopId, badgeOf, show }: Shops): void {
  let shown = -1;
  tab.labels = shops.map(({ name }) => name).join(',');
  tab.visible = shops.length > 1;
  for (const [index, item] of tab.items.entries()) {
    const { id } = shops[index]!;
    item.$varName = `ShopLabelItem${id}`;
    RPMgr.removeNode(badgeOf(id), true, tab);
    RPMgr.setNode(item, badgeOf(id));
  }
  tab.selectHandler = (index: number) => {
    const shop = shops[index];
    if (!shop || index === shown) return;
    if (shown >= 0 && !OpenMgr.checkTipsOpen(shop.funcOpenId)) {
      tab.selectedIndex = shown;
      return;
    }
    shown = index;
    show(shop);
  };
  const first = shops.findIndex(({ id }) => id === shopId);
  tab.selectedIndex = -1;
  tab.selectedIndex = Math.max(0, first);
}

export function markFirstTabAsNew(tab: Tab): void {
  const mark = tab.items[0]?.addChild(new Image());
  if (!mark) return;
  mark.skin = PathUtil.redPointNewIcon;
  mark.right = 45;
  mark.top = -10;
}
