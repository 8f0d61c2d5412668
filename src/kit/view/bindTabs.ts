import { RPMgr } from '#data/redpoint/RPMgr';
import type { Tab } from '#engine/ui/Tab';
import { gameHooks } from '#framework/hooks';

interface TabOptions<T> {
  label(row: T): string;
  /**
   * Returns the reason why a tab is locked, or an empty text if the tab is available. A tap on a locked tab only shows
   * the reason.
   */
  closed?(row: T): string;
  /** Path of the tab's badge (red dot), if there is one. */
  badge?(row: T): string | undefined;
  /**
   * Called for the first tab, and whenever the player selects another tab. If the returned promise is rejected, another
   * tap on the same tab calls this function again.
   */
  select(row: T, index: number): unknown;
  /** Index of the tab to select first. If this tab is locked, the first available tab is selected. */
  first?: number;
}

/** Creates a tab for each row. With fewer than two rows, the tab bar is hidden. */
export function bindTabs<T>(
  tab: Tab,
  rows: readonly T[],
  { label, closed, badge, select, first = 0 }: TabOptions<T>,
): void {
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
  // The tab control splits its labels at commas, so replace the commas inside a label.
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
