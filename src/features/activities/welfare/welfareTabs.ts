import type { Badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { ViewName } from '#framework/view/Views';

/** Tabs of the welfare dialog, in their order. */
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
  /** Whether the tab is shown now. */
  isOpen(): boolean;
  /** View of the tab, and the arguments that it's opened with. */
  readonly view: ViewName;
  readonly args?: unknown;
  readonly badge?: Badges;
  /** Ids of the help texts, which are shown one after another. */
  readonly help?: readonly number[];
  /** Ids of up to three items whose amounts the welfare dialog shows at its top while the tab is selected */
  readonly counters: readonly number[];
}

const tabs = new Map<eWelfareType, WelfareTab>();

/** Adds a tab to the welfare dialog. Without `counters`, the tab shows the player's diamonds at the top. */
export function addWelfareTab(tab: Omit<WelfareTab, 'counters'> & Partial<Pick<WelfareTab, 'counters'>>): void {
  tabs.set(tab.type, { counters: [eCURRENCY_INITIAL_TYPE.DIAMONDS], ...tab });
}

export const availableWelfareTabs = (): WelfareTab[] =>
  [...tabs.values()].filter((tab) => tab.isOpen()).sort((a, b) => a.type - b.type);
