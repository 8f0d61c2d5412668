import type { RowOf } from '#data/ref/table';
import { Counts } from '#features/activities/activity/Counts';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { LevelRow, Taken } from './EasyPassRules';
import type { easyPassDailyTaskRef, easyPassExchangeRef, easyPassTypeRef, easyPassWeeklyTaskRef } from './tables';

export type TaskRow = RowOf<typeof easyPassWeeklyTaskRef> & Partial<RowOf<typeof easyPassDailyTaskRef>>;
export type ExchangeRow = RowOf<typeof easyPassExchangeRef>;

/** Record of a season: its design tables, and the player's progress. */
export class Season {
  declare readonly activity: DynamicActivityVO;
  declare readonly types: readonly RowOf<typeof easyPassTypeRef>[];
  declare readonly levels: readonly LevelRow[];
  declare readonly daily: readonly TaskRow[];
  declare readonly weekly: readonly TaskRow[];
  declare readonly exchanges: readonly ExchangeRow[];
  /** Progress of the player. These fields have the same names as in the server's messages, which update them. */
  level = 1;
  exp = 0;
  buyAdvancedReward = false;
  receivedBaseReward: readonly number[] = [];
  receivedAdvancedReward: readonly number[] = [];
  readonly exchangeInfos = new Counts('refId', 'exchangeCount');

  get taken(): Taken {
    return { base: this.receivedBaseReward, plus: this.receivedAdvancedReward };
  }
}
