import type { RowOf } from '#data/ref/table';
import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { PassLevelRow, TakenLevels } from './EasyPassRules';
import type { easyPassDailyTaskRef, easyPassExchangeRef, easyPassTypeRef, easyPassWeeklyTaskRef } from './tables';

export type PassTaskRow = RowOf<typeof easyPassWeeklyTaskRef> & Partial<RowOf<typeof easyPassDailyTaskRef>>;
export type PassExchangeRow = RowOf<typeof easyPassExchangeRef>;

/** Data of the current season pass: its design tables and the player's progress. */
export class PassSeason {
  declare readonly activity: DynamicActivityVO;
  declare readonly types: readonly RowOf<typeof easyPassTypeRef>[];
  declare readonly levels: readonly PassLevelRow[];
  declare readonly daily: readonly PassTaskRow[];
  declare readonly weekly: readonly PassTaskRow[];
  declare readonly exchanges: readonly PassExchangeRow[];
  /**
   * Progress of the player. Messages from the server update these fields, which must have the same names as in the
   * messages.
   */
  level = 1;
  exp = 0;
  buyAdvancedReward = false;
  receivedBaseReward: readonly number[] = [];
  receivedAdvancedReward: readonly number[] = [];
  readonly exchangeInfos = new CountsById('refId', 'exchangeCount');

  get taken(): TakenLevels {
    return { base: this.receivedBaseReward, plus: this.receivedAdvancedReward };
  }
}
