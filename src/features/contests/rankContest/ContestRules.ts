import { sortRows } from '#data/ref/rows';
import { rankRange } from '#framework/util/rankRange';
import { CmdRankType } from '#protocol/net';

export enum ERankActivityType {
  money = 1,
  power = 2,
  guildPower = 13,
  guildExp = 14,
  guildMoney = 15,
  stage = 18,
  /** That of the observatory has no place among the others. */
  type24 = 24,
}

/** The board of each kind of contest. */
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

/** Guilds compete, and their members win by what each of them did. */
export const isGuildKind = (kind: number): boolean =>
  [ERankActivityType.guildPower, ERankActivityType.guildExp, ERankActivityType.guildMoney].includes(kind);

/** What the server adds to her place in a contest. What it leaves out is neither true nor false. */
export interface Extra {
  /** The reward of her place: had already, or waiting. */
  readonly dyAlreadyReceived?: boolean;
  readonly dyCanReceivedReward?: boolean;
  /** That of her place among the members of her guild waits. */
  readonly dyGuildMemberReward?: boolean;
  /** The most that she ever had of what is compared. */
  readonly dyExtInfo?: number;
  /** Her guild, where guilds compete. */
  readonly guildName?: string;
  readonly presidentName?: string;
  readonly badgeRefId?: number;
}

export interface Band {
  readonly rank: string;
}
interface Prize {
  readonly reward: string;
  readonly designation: string;
  readonly reward1: string;
  readonly designation1: string;
}
export interface Places {
  readonly rank1: number;
  readonly rank2: number;
}

/** "4_10" covers the places 4 to 10. */
export function placesOf({ rank }: Band): Places {
  const { from: rank1, to: rank2 } = rankRange(rank);
  return { rank1, rank2 };
}

/** A title first, as that is what everybody sees. */
export const withTitle = (title: string, reward: string): string => [title, reward].filter(Boolean).join(',');

/** Guilds win a second set. */
export const prizeOf = ({ reward, designation, reward1, designation1 }: Prize): string =>
  [designation, reward, designation1, reward1].filter(Boolean).join(',');

export const bandOf = <B extends Band>(bands: readonly B[], place: number): B | undefined =>
  bands.find(({ rank }) => rankRange(rank).has(place));

/** The tables of contests between servers hold several configurations: the first open one is in force. */
export const configInForce = <C extends { readonly refId: number; readonly open: number }>(
  configs: readonly C[],
): C | undefined => sortRows(configs).find(({ open }) => open === 1);

/** Rewards and gifts come in groups. The configuration in force names those that count; without one there are none. */
export const ofGroup = <R extends { readonly group: number }>(
  rows: readonly R[],
  group: number | undefined,
): readonly R[] => rows.filter((row) => row.group === group);
