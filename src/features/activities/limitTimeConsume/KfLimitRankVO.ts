import { ItemVO } from '#data/item/ItemVO';
import type { RowOf } from '#data/ref/table';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { CountsById } from '#features/activities/activity/CountsById';
import type { KFChallengeRankListVO } from '#features/contests/kfContest/KFChallengeRankListVO';
import { longToNumber } from '#framework/util/longToNumber';
import { ConsumeContest, type ContestRanking } from './ConsumeContest';
import { type ContestExchange, type ContestWare, CROSS_SERVER_POINTS, toRewardBand } from './LimitTimeConsumeRules';
import type { kfLimitRankRewardRef, kfLimitRankServerRewardRef, kfLimitRankTypeRef } from './tables';

type Type = RowOf<typeof kfLimitRankTypeRef>;

/** Rankings of one contest type, and whether the player has claimed the rewards for the ranks. */
interface Standing {
  readonly rankInfo?: KFChallengeRankListVO;
  readonly rankReward?: boolean;
  readonly serverRankReward?: boolean;
}

/** Cross-server contest, in which players and whole servers compete for score. */
export class KfLimitRankVO extends ConsumeContest {
  declare readonly types: readonly Type[];
  declare readonly rankList: readonly RowOf<typeof kfLimitRankRewardRef>[];
  declare readonly serverRankList: readonly RowOf<typeof kfLimitRankServerRewardRef>[];
  readonly shopInfos = new CountsById('shopRefId', 'buyCount');
  readonly exchangeInfos = new CountsById('refId', 'exchangeCount');
  protected readonly bought = this.shopInfos;
  protected readonly exchanged = this.exchangeInfos;
  serverIds: readonly number[] = [];
  points: number | bigint = 0;
  /** Id of the contest type that the views show. If `types` doesn't contain this id, the views show the first type. */
  shown = -1;
  private readonly standings = new Map<number, Standing>();

  get type(): Type {
    return this.types.find(({ refId }) => refId === this.shown) ?? this.types[0]!;
  }

  get title(): string {
    return FunctionOpenRefMgr.it.getFunctionOpenRefById(this.type.functionOpenId)?.name ?? '';
  }

  keep(type: number, news: Standing): void {
    this.standings.set(type, { ...this.standings.get(type), ...news });
  }

  get rankInfo(): KFChallengeRankListVO | undefined {
    return this.standings.get(this.type.refId)?.rankInfo;
  }

  get purse(): ItemVO {
    return new ItemVO(CROSS_SERVER_POINTS, longToNumber(this.points));
  }

  scoreOf = ({ score = 0 }: ContestWare): number => score;
  priceOf = ({ cost }: ContestExchange): ItemVO => new ItemVO(CROSS_SERVER_POINTS, Number(cost));

  override get hasItemRed(): boolean {
    return super.hasItemRed || (!this.isOver && this.useList.length > 0);
  }

  get boards(): readonly ContestRanking[] {
    return this.boardsOf(this.type.refId);
  }

  boardsOf(type: number): readonly ContestRanking[] {
    const { rankInfo, rankReward = false, serverRankReward = false } = this.standings.get(type) ?? {};
    const { personList = [], selfPersonInfo, selfServerInfo, serverList = [] } = rankInfo ?? {};
    return [
      {
        of: 'people',
        rows: personList,
        place: Math.max(0, selfPersonInfo?.getRank() ?? 0),
        score: selfPersonInfo?.getValue() ?? 0,
        bands: this.rankList.map(toRewardBand),
        isPaid: rankReward,
      },
      {
        of: 'servers',
        rows: serverList,
        place: rankInfo?.serverPlace ?? 0,
        score: selfServerInfo?.value ?? 0,
        bands: this.serverRankList.map(toRewardBand),
        isPaid: serverRankReward,
      },
    ];
  }
}
