import type { Badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { ViewName } from '#framework/view/Views';

export interface ContestPage {
  /** Position among the tabs. */
  readonly order: number;
  title(): string;
  /** Whether the tab is shown now. Tabs without this method are always shown. */
  isOpen?(): boolean;
  readonly view: ViewName;
  readonly badge?: Pick<Badges, 'path'>;
  /** Id of the help text in `SystemDescRef`. */
  readonly help?: number;
  /** Item ids of the currencies at the top of the page. Default: diamonds. */
  counters?(): readonly number[];
}

const pages: ContestPage[] = [];

/** Adds a tab to the contest view. Other features call this to show their own rankings there. */
export function addContestPage(page: ContestPage): void {
  pages.push({ counters: () => [eCURRENCY_INITIAL_TYPE.DIAMONDS], ...page });
}

/** All registered pages in display order, including those that aren't open now. */
export const contestPages = (): ContestPage[] => pages.sort((a, b) => a.order - b.order);
export const visibleContestPages = (): ContestPage[] => contestPages().filter(({ isOpen }) => isOpen?.() ?? true);
