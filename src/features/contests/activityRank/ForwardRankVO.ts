import { CountsById } from '#features/activities/activity/CountsById';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { longToNumber } from '#framework/util/longToNumber';
import type {
  CmdDiamondConsumeInfo,
  CmdForwardRankMyInfo,
  CmdForwardRankPlayerInfo,
  CmdForwardRankRecord,
} from '#protocol/net';
import { activeForwardConfig, type ForwardRankConfig, rowsOfConfig } from './ActivityRankRules';

/** Players in the ranking of the spending contest, and the player's own rank and score. */
export interface ForwardRankStanding {
  /** Players in the ranking. Ranks that no player has reached have no entry. */
  readonly infos: readonly CmdForwardRankPlayerInfo[];
  readonly myRankInfo: CmdForwardRankMyInfo | null;
}

type Rows = ReturnType<typeof rowsOfConfig>;

/** State of the daily spending contest, with today's rows of the design tables. */
export class ForwardRankVO implements ForwardRankStanding {
  declare readonly activity: DynamicActivityVO;
  declare readonly configs: readonly ForwardRankConfig[];
  lotteryInfo: CmdDiamondConsumeInfo | null = null;
  scoreInfo: CmdDiamondConsumeInfo | null = null;
  payInfo: CmdDiamondConsumeInfo | null = null;
  costInfo: CmdDiamondConsumeInfo | null = null;
  readonly specialBuyInfo = new CountsById('refId', 'buyCount');
  readonly flashSaleInfo = new CountsById('refId', 'buyCount');
  readonly benefitBuyInfo = new CountsById('refId', 'buyCount');
  /** Latest prizes won on the prize wheel: by this player, and by all players of the competing servers. */
  playerRecords: readonly CmdForwardRankRecord[] = [];
  serverRecords: readonly CmdForwardRankRecord[] = [];
  infos: readonly CmdForwardRankPlayerInfo[] = [];
  myRankInfo: CmdForwardRankMyInfo | null = null;
  private cachedRows: { readonly activity: DynamicActivityVO; readonly rows: Rows } | null = null;

  get config(): ForwardRankConfig | undefined {
    return activeForwardConfig(this.configs);
  }

  /** Today's rows of the design tables. Cached until `activity` is replaced. */
  get rows(): Rows {
    const { activity, config } = this;
    if (this.cachedRows?.activity !== activity)
      this.cachedRows = { activity, rows: rowsOfConfig((table) => readActivityRows(activity, table), config) };
    return this.cachedRows.rows;
  }

  /** Configuration of tomorrow's contest; undefined on the activity's last day. */
  get next(): ForwardRankConfig | undefined {
    const { nextType } = this.config ?? {};
    const { endsToday } = this.activity;
    return this.configs.find(({ type }) => !endsToday && nextType && type === nextType);
  }

  get score(): number {
    return longToNumber(this.myRankInfo?.myScore);
  }
}

/** Progress of the player towards the reward goals (`now`), and the ids of the claimed goals (`taken`). */
export const goalProgress = (info: CmdDiamondConsumeInfo | null) => ({
  now: longToNumber(info?.totalCount),
  taken: info?.processIds ?? [],
});
