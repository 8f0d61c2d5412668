import { activityTable } from '#features/activities/activity/activityTable';
import { Counts } from '#features/activities/activity/Counts';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { longToNumber } from '#framework/util/longToNumber';
import type {
  CmdDiamondConsumeInfo,
  CmdForwardRankMyInfo,
  CmdForwardRankPlayerInfo,
  CmdForwardRankRecord,
} from '#protocol/net';
import { type Config, configNow, rowsWith } from './ActivityRankRules';

export interface Standing {
  /** Of those who have a place; between them some may be empty. */
  readonly infos: readonly CmdForwardRankPlayerInfo[];
  readonly myRankInfo: CmdForwardRankMyInfo | null;
}

type Rows = ReturnType<typeof rowsWith>;

/** What the server told of a forward rank, with the rows that count today. */
export class ForwardRankVO implements Standing {
  declare readonly activity: DynamicActivityVO;
  declare readonly configs: readonly Config[];
  lotteryInfo: CmdDiamondConsumeInfo | null = null;
  scoreInfo: CmdDiamondConsumeInfo | null = null;
  payInfo: CmdDiamondConsumeInfo | null = null;
  costInfo: CmdDiamondConsumeInfo | null = null;
  readonly specialBuyInfo = new Counts('refId', 'buyCount');
  readonly flashSaleInfo = new Counts('refId', 'buyCount');
  readonly benefitBuyInfo = new Counts('refId', 'buyCount');
  /** What the wheel brought her, and everybody. */
  playerRecords: readonly CmdForwardRankRecord[] = [];
  serverRecords: readonly CmdForwardRankRecord[] = [];
  infos: readonly CmdForwardRankPlayerInfo[] = [];
  myRankInfo: CmdForwardRankMyInfo | null = null;
  private read: { readonly activity: DynamicActivityVO; readonly rows: Rows } | null = null;

  get config(): Config | undefined {
    return configNow(this.configs);
  }

  /** Each day's tables are read once. */
  get rows(): Rows {
    const { activity, config } = this;
    if (this.read?.activity !== activity)
      this.read = { activity, rows: rowsWith((table) => activityTable(activity, table), config) };
    return this.read.rows;
  }

  /** Tomorrow's, if it still runs then. */
  get next(): Config | undefined {
    const { nextType } = this.config ?? {};
    const { endsToday } = this.activity;
    return this.configs.find(({ type }) => !endsToday && nextType && type === nextType);
  }

  get score(): number {
    return longToNumber(this.myRankInfo?.myScore);
  }
}

/** How far she is, and what she claimed. */
export const progressOf = (info: CmdDiamondConsumeInfo | null) => ({
  now: longToNumber(info?.totalCount),
  taken: info?.processIds ?? [],
});
