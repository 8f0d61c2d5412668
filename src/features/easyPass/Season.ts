import type { RowOf } from '#data/ref/table';
import type { CmdDynamicEasyPassExchangeInfo } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import type { LevelRow, Taken } from './EasyPassRules';
import {
  easyPassDailyTaskRef,
  easyPassExchangeRef,
  easyPassLevelRewardRef,
  easyPassTypeRef,
  easyPassWeeklyTaskRef,
} from './tables';

export type TaskRow = RowOf<typeof easyPassWeeklyTaskRef> & Partial<RowOf<typeof easyPassDailyTaskRef>>;
export type ExchangeRow = RowOf<typeof easyPassExchangeRef>;

/** What the server said of the player's pass. */
export interface Pass {
  readonly level: number;
  readonly exp: number;
  readonly isBought: boolean;
  readonly taken: Taken;
  readonly exchanges: readonly CmdDynamicEasyPassExchangeInfo[];
}

const EMPTY: Pass = { level: 1, exp: 0, isBought: false, taken: { base: [], plus: [] }, exchanges: [] };

const by =
  <K extends string>(key: K) =>
  (a: Readonly<Record<K, number>>, b: Readonly<Record<K, number>>): number =>
    a[key] - b[key];

/** A season of the pass: its tables, in order, and how far the player came. */
export class Season {
  readonly type: RowOf<typeof easyPassTypeRef> | undefined;
  readonly levels: readonly LevelRow[];
  readonly daily: readonly TaskRow[];
  readonly weekly: readonly TaskRow[];
  readonly exchanges: readonly ExchangeRow[];

  constructor(
    readonly activity: DynamicActivityVO,
    public pass: Pass = EMPTY,
  ) {
    this.type = activityTable(activity, easyPassTypeRef).sort(by('refId'))[0];
    this.levels = activityTable(activity, easyPassLevelRewardRef).sort(by('level'));
    this.daily = activityTable(activity, easyPassDailyTaskRef);
    this.weekly = activityTable(activity, easyPassWeeklyTaskRef);
    this.exchanges = activityTable(activity, easyPassExchangeRef).sort(by('sort'));
  }
}
