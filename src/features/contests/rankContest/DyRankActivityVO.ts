import { sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { Markup } from '#engine/text/markup';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { Language } from '#framework/Language';
import { SysLog } from '#framework/log/loggers';
import type { GetWayDescArgs } from '#kit/dialog/GetWayDescDialog';
import type { CmdRankActivityBuyInfo, CmdRankType } from '#protocol/net';
import {
  CHALLENGE_RANK_TYPE,
  ERankActivityType,
  findRankBand,
  isGuildContest,
  parseRankSpan,
  type RankSpan,
} from './ContestRules';
import { DyRankActivityGiftVO } from './DyRankActivityGiftVO';
import {
  rankActivityGuildRewardRef,
  rankActivityRechargeRef,
  rankActivityRef,
  rankActivityRewardRef,
  rankStageRef,
} from './tables';

export type RankRewardRow = RowOf<typeof rankActivityRewardRef> & RankSpan;
/** Reward of a guild contest for a range of ranks among the members of the same guild. */
export type MemberRewardRow = RowOf<typeof rankActivityGuildRewardRef> & RankSpan;

const withPlaces = <R extends { readonly refId: number; readonly rank: string }>(
  rows: readonly R[],
): (R & RankSpan)[] => sortRows(rows).map((row) => ({ ...row, ...parseRankSpan(row) }));

const lastPlace = (rows: readonly RankSpan[]): number => Math.max(-1, ...rows.map(({ rank2 }) => rank2));

/** A ranking contest: its design tables, and the number of gifts that the player has received. */
export class DyRankActivityVO {
  readonly activityId: string;
  /** Settings of the contest. If the activity contains several rows of `rankActivityRef`, the last row counts. */
  readonly activityRef: RowOf<typeof rankActivityRef>;
  /** Gifts by id, in ascending order. */
  readonly giftBuyInfo: Map<number, DyRankActivityGiftVO>;
  private readonly rankRewards: readonly RankRewardRow[];
  private readonly guildRewards: readonly MemberRewardRow[];
  private readonly stages: readonly RowOf<typeof rankStageRef>[];

  constructor(
    readonly info: DynamicActivityVO,
    before?: DyRankActivityVO,
  ) {
    const activityRef = readActivityRows(info, rankActivityRef).at(-1);
    if (!activityRef) throw new Error(`contest ${info.activityId} has no row in rankActivityRef`);
    this.activityId = info.activityId;
    this.activityRef = activityRef;
    this.stages = readActivityRows(info, rankStageRef);
    this.rankRewards = withPlaces(readActivityRows(info, rankActivityRewardRef));
    this.guildRewards = withPlaces(readActivityRows(info, rankActivityGuildRewardRef));
    const gifts = sortRows(readActivityRows(info, rankActivityRechargeRef));
    this.giftBuyInfo = new Map(
      gifts.map((row) => {
        const bought = before?.giftBuyInfo.get(row.refId)?.buyCount;
        return [row.refId, new DyRankActivityGiftVO(this.activityId, row, bought)];
      }),
    );
  }

  get type(): number {
    return this.activityRef.type;
  }

  /** Ranking that holds the scores. Undefined if this client doesn't support the kind of contest. */
  get rankType(): CmdRankType | undefined {
    return CHALLENGE_RANK_TYPE[this.type];
  }

  /** Arguments of the dialog that lists ways to raise the score. */
  get ways(): GetWayDescArgs {
    const { desc, getAway, name } = this.activityRef;
    return [getAway, Markup.ours(desc), name + Language.p175];
  }

  get isGuild(): boolean {
    return isGuildContest(this.type);
  }

  isShow = (): boolean => this.type !== ERankActivityType.type24;

  get rankRewardMaxRank(): number {
    return lastPlace(this.rankRewards);
  }
  get guildRewardMaxRank(): number {
    return lastPlace(this.guildRewards);
  }

  getRankRewardList = (): readonly RankRewardRow[] => this.rankRewards;
  getGuildRewardList = (): readonly MemberRewardRow[] => this.guildRewards;
  getRankRewardRefByRank = (rank: number): RankRewardRow | undefined => findRankBand(this.rankRewards, rank);
  getGuildRewardRefByRank = (rank: number): MemberRewardRow | undefined => findRankBand(this.guildRewards, rank);
  getRankStageRef = (): readonly RowOf<typeof rankStageRef>[] => this.stages;

  /** Tab names of the gift shop, by gift type. The first gift of a type names the tab. */
  get giftTypeNameMap(): ReadonlyMap<number, string> {
    return new Map([...this.giftBuyInfo.values()].reverse().map(({ ref }) => [ref.type, ref.typename]));
  }

  getGiftBuyInfoByType = (type: number): DyRankActivityGiftVO[] =>
    [...this.giftBuyInfo.values()].filter(({ ref }) => ref.type === type);

  updateGift({ refId, buyCount }: CmdRankActivityBuyInfo): void {
    const gift = this.giftBuyInfo.get(refId);
    if (gift) this.giftBuyInfo.set(refId, new DyRankActivityGiftVO(this.activityId, gift.ref, buyCount));
    else SysLog.error(`冲榜活动[${this.activityId}]礼包refId=${refId}配置不存在`);
  }

  addGifts(infos: readonly CmdRankActivityBuyInfo[]): void {
    for (const info of infos) this.updateGift(info);
  }
}
