import { RPMgr } from '#data/redpoint/RPMgr';
import type { Tab } from '#engine/ui/Tab';
import { gameHooks } from '#framework/hooks';

interface Tabs<T> {
  label(row: T): string;
  /** Why it can't be chosen yet, or nothing. A tap on a closed tab tells that, and changes nothing. */
  closed?(row: T): string;
  /** The path of its badge, if it has one. */
  badge?(row: T): string | undefined;
  /** Runs at once for the first one, and for each that is chosen later. */
  select(row: T, index: number): void;
  /** Which one comes first, if it is open. */
  first?: number;
}

/** A tab for each row. With fewer than two there is nothing to choose, and no tabs. */
export function bindTabs<T>(tab: Tab, rows: readonly T[], { label, closed, badge, select, first = 0 }: Tabs<T>): void {
  const reason = (row: T): string => closed?.(row) ?? '';
  let shown = -1;
  tab.selectHandler = null;
  tab.selectedIndex = -1;
  // Commas separate labels.
  tab.labels = rows.map((row) => label(row).replaceAll(',', '，')).join(',');
  tab.visible = rows.length > 1;
  for (const [index, item] of tab.items.entries()) {
    const row = rows[index]!;
    item.gray = reason(row) !== '';
    const path = badge?.(row);
    if (path) RPMgr.setNode(item, path);
  }
  tab.selectHandler = (index: number) => {
    const row = rows[index];
    if (row === undefined || index === shown) return;
    const why = reason(row);
    if (why) {
      gameHooks.showTips(why);
      tab.selectedIndex = shown;
      return;
    }
    shown = index;
    select(row, index);
  };
  const isOpen = (row: T | undefined): boolean => row !== undefined && reason(row) === '';
  tab.selectedIndex = isOpen(rows[first]) ? first : rows.findIndex(isOpen);
}
