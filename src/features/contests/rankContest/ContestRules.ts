import { sortRows } from '#data/ref/rows';
import { parseRankRange } from '#framework/util/parseRankRange';
import { CmdRankType } from '#protocol/net';

export enum ERankActivityType {
  money = 1,
  power = 2,
  guildPower = 13,
  guildExp = 14,
  guildMoney = 15,
  stage = 18,
  /** Contest of the observatory. Only the observatory shows this contest, not the list of contests. */
  type24 = 24,
}

/** Ranking that holds the scores of a contest, by kind of contest (`type` of `rankActivityRef`). */
export const CHALLENGE_RANK_TYPE: Readonly<Record<number, CmdRankType>> = {
  1: CmdRankType.activityMakeMoney,
  2: CmdRankType.activityPower,
  3: CmdRankType.activityArena,
  4: CmdRankType.activityVehicleScore,
  5: CmdRankType.activityClothingCount,
  6: CmdRankType.activitySoulMateIntimacy,
  7: CmdRankType.activitySoulMateMeeting,
  8: CmdRankType.activityPrayCount,
  9: CmdRankType.activityInjectionCount,
  10: CmdRankType.activityTradeWarCount,
  11: CmdRankType.activityTalentMarketRefresh,
  12: CmdRankType.activityGlobalTalentGift,
  13: CmdRankType.activityGuildPower,
  14: CmdRankType.activityGuildExp,
  15: CmdRankType.activityGuildMakeMoney,
  16: CmdRankType.activityFarm,
  17: CmdRankType.activityTalentRecruit,
  18: CmdRankType.activityStage,
  19: CmdRankType.activityPetSummon,
  20: CmdRankType.activityPetPower,
  21: CmdRankType.activityVehiclePower,
  22: CmdRankType.activityRecruitCount,
  23: CmdRankType.activitySoulmateRandomCount,
  24: CmdRankType.activityObservatory,
};

/** Whether guilds compete in contests of this kind. Members also win rewards for their rank within the guild. */
export const isGuildContest = (kind: number): boolean =>
  [ERankActivityType.guildPower, ERankActivityType.guildExp, ERankActivityType.guildMoney].includes(kind);

/** Data that the server sends with the player's rank in a contest, such as reward states and the guild's name. */
export interface ContestExtra {
  /** Whether the player has claimed the rank reward. In guild contests, it's the reward for the guild's rank. */
  readonly dyAlreadyReceived?: boolean;
  readonly dyCanReceivedReward?: boolean;
  /** Whether the player can claim the reward for the rank within the guild. */
  readonly dyGuildMemberReward?: boolean;
  /** The player's highest value during the contest, such as power. Set only if the contest compares its growth. */
  readonly dyExtInfo?: number;
  /** Name of the player's guild. This and the next two fields are set only in guild contests. */
  readonly guildName?: string;
  readonly presidentName?: string;
  readonly badgeRefId?: number;
}

/** Row of a design table for a range of ranks. `rank` is a text such as "4_10". */
export interface RankBand {
  readonly rank: string;
}
interface Prize {
  readonly reward: string;
  readonly designation: string;
  readonly reward1: string;
  readonly designation1: string;
}
/** First and last rank of a range, parsed from a text such as "4_10". */
export interface RankSpan {
  readonly rank1: number;
  readonly rank2: number;
}

/** Parses a range of ranks such as "4_10" into its first and last rank. */
export function parseRankSpan({ rank }: RankBand): RankSpan {
  const { from: rank1, to: rank2 } = parseRankRange(rank);
  return { rank1, rank2 };
}

/** Joins a title and the other rewards of a rank into one reward text. Either text can be empty. */
export const joinTitleAndReward = (title: string, reward: string): string => [title, reward].filter(Boolean).join(',');

/** Joins the titles (`designation`, `designation1`) and the other rewards of a rank into one reward text. */
export const joinContestRewards = ({ reward, designation, reward1, designation1 }: Prize): string =>
  [designation, reward, designation1, reward1].filter(Boolean).join(',');

/** Finds the row whose range of ranks, such as "4_10", contains the rank `place`. */
export const findRankBand = <B extends RankBand>(bands: readonly B[], place: number): B | undefined =>
  bands.find(({ rank }) => parseRankRange(rank).has(place));

/** Returns the active configuration of a cross-server contest: the open one with the lowest id. */
export const findActiveContestConfig = <C extends { readonly refId: number; readonly open: number }>(
  configs: readonly C[],
): C | undefined => sortRows(configs).find(({ open }) => open === 1);

/** Returns the rows with this `group`, such as the rewards of a contest. Empty if `group` is undefined. */
export const filterByGroup = <R extends { readonly group: number }>(
  rows: readonly R[],
  group: number | undefined,
): readonly R[] => rows.filter((row) => row.group === group);
