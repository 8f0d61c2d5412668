import type { Badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { ViewName } from '#framework/view/Views';

export interface ContestPage {
  /** Its place among the tabs. */
  readonly order: number;
  title(): string;
  /** It has a tab at present. */
  isOpen?(): boolean;
  readonly view: ViewName;
  readonly badge?: Pick<Badges, 'path'>;
  /** The text that explains it. */
  readonly help?: number;
  /** What its page spends or brings. */
  counters?(): readonly number[];
}

const pages: ContestPage[] = [];

/** Features add the pages that they have beside the contests. */
export function addContestPage(page: ContestPage): void {
  pages.push({ counters: () => [eCURRENCY_INITIAL_TYPE.DIAMONDS], ...page });
}

export const contestPages = (): ContestPage[] => pages.sort((a, b) => a.order - b.order);
export const openContestPages = (): ContestPage[] => contestPages().filter(({ isOpen }) => isOpen?.() ?? true);
