import { RPMgr } from '#data/redpoint/RPMgr';
import type { Tab } from '#engine/ui/Tab';
import { gameHooks } from '#framework/hooks';

interface Tabs<T> {
  label(row: T): string;
  /** Why it can't be chosen yet, or nothing. A tap on a closed tab tells that, and changes nothing. */
  closed?(row: T): string;
  /** The path of its badge, if it has one. */
  badge?(row: T): string | undefined;
  /**
   * Runs at once for the first one, and for each that is chosen later. Where it gives what it asks of the server, a tap
   * on the same tab asks again after a refusal.
   */
  select(row: T, index: number): unknown;
  /** Which one comes first, if it is open. */
  first?: number;
}

/** A tab for each row. With fewer than two there is nothing to choose, and no tabs. */
export function bindTabs<T>(tab: Tab, rows: readonly T[], { label, closed, badge, select, first = 0 }: Tabs<T>): void {
  const reason = (row: T): string => closed?.(row) ?? '';
  let shown = -1;
  let isRefused = false;
  const show = (index: number): void => {
    shown = index;
    isRefused = false;
    void Promise.resolve(select(rows[index]!, index)).catch((reason) => {
      if (shown === index) isRefused = true;
      throw reason;
    });
  };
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
    item.on('click', tab, () => {
      if (index === shown && isRefused) show(index);
    });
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
    show(index);
  };
  const isOpen = (row: T | undefined): boolean => row !== undefined && reason(row) === '';
  tab.selectedIndex = isOpen(rows[first]) ? first : rows.findIndex(isOpen);
}
