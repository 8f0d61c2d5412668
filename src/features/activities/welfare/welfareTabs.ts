import type { Badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { ViewName } from '#framework/view/Views';

/** What the house gives, in the order of the tabs. */
export enum eWelfareType {
  sign = 1,
  DynamicTreasure = 2,
  sevenLogin = 3,
  limitReward = 4,
  weekendReward = 5,
  gift = 6,
  WeiXinPush = 7,
}

export interface WelfareTab {
  readonly type: eWelfareType;
  title(): string;
  /** It has a tab at present. */
  isOpen(): boolean;
  /** The page, and what it is opened with. */
  readonly view: ViewName;
  readonly args?: unknown;
  readonly badge?: Badges;
  /** Texts that explain it, one after the other. */
  readonly help?: readonly number[];
  /** What its page spends or brings. */
  readonly counters: readonly number[];
}

const tabs = new Map<eWelfareType, WelfareTab>();

/** Features add the pages that they have among the house's gifts. */
export function addWelfareTab(tab: Omit<WelfareTab, 'counters'> & Partial<Pick<WelfareTab, 'counters'>>): void {
  tabs.set(tab.type, { counters: [eCURRENCY_INITIAL_TYPE.DIAMONDS], ...tab });
}

export const openWelfareTabs = (): WelfareTab[] =>
  [...tabs.values()].filter((tab) => tab.isOpen()).sort((a, b) => a.type - b.type);
