import { RPMgr } from '#data/redpoint/RPMgr';
import type { List } from '#engine/ui/List';
import type { Tab } from '#engine/ui/Tab';
import { markTabDone } from '#kit/tab/markTabDone';
import { bindTabs } from '#kit/view/bindTabs';
import type { DayRow } from './DayItem';
import { DayStrip } from './DayStrip';

/** Tab with a part of a day's content, such as tasks or packs. */
export interface DayPage {
  readonly name: string;
  /** Whether a reward on this tab can be claimed. */
  readonly isReady: boolean;
  readonly isDone: boolean;
  /**
   * Draws the content of the tab. `isTurned` is true after a switch to another tab or day, and false if only data has
   * changed.
   */
  show(isTurned: boolean): void;
}

interface Plan {
  readonly count: number;
  /** Returns the current day of the activity. */
  today(): number;
  pages(day: number): readonly DayPage[];
  /** Tells the player that the day hasn't begun yet. */
  refuse(day: number): void;
  /** Whether all days have the same tabs. If so, the selected tab stays selected when another day is selected. */
  readonly areAlike?: boolean;
}

/** Binds the day selection of an activity and the tabs of the selected day. Returns a function that refreshes both. */
export function bindDayPages(days: List<DayRow>, tabs: Tab, plan: Plan): () => void {
  const { areAlike = false, count, pages, refuse, today } = plan;
  let chosen = 0;
  const show = (isTurned: boolean): void => {
    const all = pages(strip.day);
    all[chosen]?.show(isTurned);
    for (const [index, { isReady, isDone }] of all.entries()) {
      const tab = tabs.items[index];
      if (!tab) continue;
      RPMgr.setIcon(isReady, tab);
      markTabDone(tab, isDone);
    }
  };
  const strip = new DayStrip(days, {
    days: Array.from({ length: count }, (_, index) => index + 1),
    today,
    refuse,
    isReady: (day) => pages(day).some(({ isReady }) => isReady),
    isDone: (day) => pages(day).every(({ isDone }) => isDone),
    show: (day) =>
      bindTabs(tabs, pages(day), {
        label: ({ name }) => name,
        first: areAlike ? chosen : 0,
        select(_, index) {
          chosen = index;
          show(true);
        },
      }),
  });
  return () => {
    strip.refresh();
    if (strip.day > 0) show(false);
  };
}
