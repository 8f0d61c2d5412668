import { RPMgr } from '#data/redpoint/RPMgr';
import type { List } from '#engine/ui/List';
import type { Tab } from '#engine/ui/Tab';
import { markDone } from '#kit/tab/markDone';
import { bindTabs } from '#kit/view/bindTabs';
import type { DayRow } from './DayItem';
import { DayStrip } from './DayStrip';

/** What a day brings on one of its tabs. */
export interface DayPage {
  readonly name: string;
  /** Something can be claimed. */
  readonly isReady: boolean;
  /** Nothing is left to do. */
  readonly isDone: boolean;
  /** `isTurned`: she came from another one. */
  show(isTurned: boolean): void;
}

interface Plan {
  readonly count: number;
  /** The day that the activity has reached. */
  today(): number;
  pages(day: number): readonly DayPage[];
  /** Tells that a day has not come yet. */
  refuse(day: number): void;
  /** All days have the same tabs: another day opens on the one that she looks at. */
  readonly areAlike?: boolean;
}

/** The days of an activity, and the tabs of the one on show. Gives what shows both anew, after whatever changed. */
export function dayPages(days: List<DayRow>, tabs: Tab, plan: Plan): () => void {
  const { areAlike = false, count, pages, refuse, today } = plan;
  let chosen = 0;
  const show = (isTurned: boolean): void => {
    const all = pages(strip.day);
    all[chosen]?.show(isTurned);
    for (const [index, { isReady, isDone }] of all.entries()) {
      const tab = tabs.items[index];
      if (!tab) continue;
      RPMgr.setIcon(isReady, tab);
      markDone(tab, isDone);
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
