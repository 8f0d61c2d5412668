import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type CmdBuildingStarNewPKResult, CmdEnumActivityType } from '#protocol/net';
import { DAY, FIRST_MONDAY } from '#world/Clock';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { deliverUnclaimed, roundDataOf } from '#world/kit/activity/memory';
import { newPlayProgress, type PlayProgress } from '#world/kit/acts';
import { deduct, type Goods, ownedCount, resolveGoods } from '#world/kit/goods';
import { computeRanking, type RankingEntry } from '#world/kit/ranks';
import { botScore } from '#world/kit/rivals';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { auditionPeriod, dramaPeriod, findBestRole, findRankReward, isInPeriod } from '../NewStarRules';
import { buildingStarNewPlayStageRewardRef } from '../tables';
import type { LineUp } from './newStarLineUp';

export const { AUDITION_HEAT, AUDITION_NUM } = eCURRENCY_INITIAL_TYPE;
/**
 * Ranking points ("heat") that a player gains in a day with three matches, some won and some lost. Bots gain points at
 * a similar rate.
 */
const HEAT_PER_DAY = 50;

const scoreRewards = loadRows(buildingStarNewPlayStageRewardRef);

export interface AuditionMatchReport {
  readonly uniqueId: number;
  readonly pkResult: CmdBuildingStarNewPKResult;
  readonly enemy: number;
  /** Opponent's line-up at the time of the match. */
  readonly lineUp: LineUp;
  readonly originHeat: number;
  readonly changeHeat: number;
  readonly difficulty: number;
  readonly time: number;
}

/** A player's data for the auditions and the play of one week. */
export interface NewStarWeek {
  clothes: readonly number[];
  partners: readonly number[];
  heat: number;
  reports: AuditionMatchReport[];
  /**
   * `place` is the player's rank after the last match or notification. `toldAt` is the time of the last notification
   * about being overtaken.
   */
  place: number;
  toldAt: number;
  /** Whether the player has claimed the reward for the rank in the auditions. */
  isPaid: boolean;
  readonly play: PlayProgress & { readonly taken: number[]; isOver: boolean };
  /** Whether the week is over and its unclaimed rewards were mailed. */
  isSettled: boolean;
}

const newWeek = (): NewStarWeek => ({
  clothes: [],
  partners: [],
  heat: 0,
  reports: [],
  place: 0,
  toldAt: 0,
  isPaid: false,
  isSettled: false,
  play: { ...newPlayProgress(), taken: [], isOver: false },
});

interface Own {
  /** The player's data of each week, by season number. Each week is a season. */
  readonly weeks: Record<number, NewStarWeek>;
}

/** Weekly activity of the theatre: auditions for a role, then a play. Each week is a new season. */
export const newStar = activity(
  CmdEnumActivityType.BuildingStarNew,
  { own: (): Own => ({ weeks: {} }) },
  { isFor: (player) => isFeatureOpen(player, eOpenRefId.BuildingStar) },
);
/** The player's round of the new star activity. The round never ends and consists of weekly seasons. */
export type NewStarRound = RoundOf<typeof newStar>;

newStar.owes((run) => Object.keys(run.own.weeks).flatMap((season) => unclaimedRewards(run, Number(season))));

// Weekly seasons

/** Number of the current weekly season, counted from 1. */
export const currentSeasonNumber = ({ player, startTime }: NewStarRound): number => {
  const { clock } = player.world;
  return clock.weekOf() - clock.weekOf(startTime) + 1;
};

/** Periods of the auditions and the play in a season. */
export function seasonPhases({ player, startTime }: NewStarRound, season: number) {
  const { clock } = player.world;
  const monday = clock.startOf((clock.weekOf(startTime) + season - 1) * 7 + FIRST_MONDAY / DAY);
  return { audition: auditionPeriod(monday), drama: dramaPeriod(monday) };
}

export const areAuditionsOpen = (run: NewStarRound): boolean =>
  isInPeriod(seasonPhases(run, currentSeasonNumber(run)).audition, run.player.world.clock.now());
export const isPlayOpen = (run: NewStarRound): boolean =>
  isInPeriod(seasonPhases(run, currentSeasonNumber(run)).drama, run.player.world.clock.now());

/** Returns the player's data of this week. In a new week, first mails unclaimed rewards and resets the heat. */
export function currentWeek(run: NewStarRound): NewStarWeek {
  const { own, player } = run;
  const season = currentSeasonNumber(run);
  if (!own.weeks[season]) {
    for (const [past, week] of Object.entries(own.weeks)) closeWeek(run, Number(past), week);
    const heat = ownedCount(player, AUDITION_HEAT);
    if (heat > 0) deduct(player, [{ id: AUDITION_HEAT, count: heat }]);
    own.weeks[season] = newWeek();
  }
  return own.weeks[season];
}

function closeWeek(run: NewStarRound, season: number, week: NewStarWeek): void {
  if (week.isSettled) return;
  deliverUnclaimed(run, unclaimedRewards(run, season));
  // Keep the outfit, partners and ranking points: other players can still view last week's ranking.
  Object.assign(week, { isSettled: true, reports: [] });
}

function unclaimedRewards(run: NewStarRound, season: number): Goods[] {
  const week = run.own.weeks[season]!;
  if (week.isSettled) return [];
  const prize = week.isPaid ? [] : rankRewardOf(run, season);
  return [...prize, ...claimableScoreRewards(week).flatMap(({ reward }) => resolveGoods(reward))];
}

/** Reward for the player's rank in the auditions of a season. Also returns rewards that are already paid. */
export function rankRewardOf(run: NewStarRound, season: number): Goods[] {
  const prize = findRankReward(ownStanding(run, season).place);
  return prize ? resolveGoods([prize.designation, prize.reward].filter(Boolean).join()) : [];
}

/** Rewards for the total score of all acts that the player can claim now. */
export const claimableScoreRewards = ({ play: { stages, taken } }: NewStarWeek) => {
  const total = stages.reduce((sum, { score }) => sum + score, 0);
  return scoreRewards.filter(({ refId, score }) => score <= total && !taken.includes(refId));
};

// The players' data and ranks in the auditions

/** A player's data of a season; undefined if the player didn't take part. */
export const findWeek = (one: Player, run: NewStarRound, season: number): NewStarWeek | undefined =>
  (roundDataOf(one, run)?.own as Own | undefined)?.weeks[season];

const heatOf = (run: NewStarRound, season: number) => {
  const { start: startTime, end: endTime } = seasonPhases(run, season).audition;
  const span = { startTime, endTime, activityId: `${run.activityId} ${season}` };
  return (one: Player): number =>
    one.isNeighbour ? botScore(one, HEAT_PER_DAY, span) : (findWeek(one, run, season)?.heat ?? 0);
};

/** Audition ranking of all servers in the player's area, by heat (points from matches). Highest heat first. */
export const heatRanking = (run: NewStarRound, season = currentSeasonNumber(run)): RankingEntry[] =>
  computeRanking(run.player, heatOf(run, season), { across: true });

/** The player's own rank and points in the auditions. Rank 0 means unranked. */
export function ownStanding(run: NewStarRound, season = currentSeasonNumber(run), board = heatRanking(run, season)) {
  const place = board.findIndex(({ id }) => id === run.player.id) + 1;
  return { place, heat: board[place - 1]?.score ?? 0 };
}

/** Difficulty of the best theatre role for a player with this rank and these points; 0 = no role. */
export const roleDifficulty = (place: number, heat: number): number => findBestRole(place, heat)?.difficulty ?? 0;

/** Converts a rank for the client, which expects -1 for unranked players. */
export const toClientRank = (place: number): number => place || -1;
