import { joinTitleAndReward } from '#features/contests/rankContest/ContestRules';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  CmdEnumActivityType,
  CmdPayType,
  type CmdReceptionBossScoreLog,
  type CmdReceptionFeastLogVO,
} from '#protocol/net';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { goals } from '#world/kit/activity/goals';
import { defineRoundState } from '#world/kit/activity/memory';
import { packs } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { ranking } from '#world/kit/activity/ranking';
import { defineAreaState } from '#world/kit/defineState';
import { powerOf } from '#world/kit/partners';
import { playersInArea } from '#world/kit/people';
import type { Player } from '#world/Player';
import { createFeastGoal, createFeastPack, DAILY, withRankRanges } from '../FeastRules';
import {
  receptionConfigRef,
  receptionFeastGuildRankRef,
  receptionFeastRankRef,
  receptionFeastRef,
  receptionNegotiaveCountRef,
  receptionShopRef,
} from '../tables';

/** Score that a bot gains on each day on which it plays. */
const PACE = 150;
const MAX_LOG_ENTRIES = 30;
/** Action recorded when a player takes part in a negotiation. Counts towards the rewards for negotiations. */
export const NEGOTIATION_ACTION = 'receptionTalk';

/** Negotiation with a difficult guest. `hp` is the guest's patience: players win when it reaches 0. */
export interface NegotiationState {
  readonly id: number;
  readonly refId: number;
  readonly finder: number;
  readonly createTime: number;
  readonly hpMax: number;
  hp: number;
  /** Id of the guild that shares the negotiation; 0 if it isn't shared. */
  guild: number;
  /** Number of times that each player has taken part in the negotiation, by player id. */
  readonly joins: Record<number, number>;
  /** Id of the player whose attack won the negotiation; 0 if it isn't won. */
  lastAttacker: number;
  /** Whether the player whose search brought this guest has claimed the reward for finding the guest. */
  isPaid: boolean;
}

/** Actions of a player during a boss visit. */
interface BossParticipation {
  lastAtkTime: number;
  /** Number of times that the player has skipped the cooldown between attacks. `loots`: number of plunders. */
  rests: number;
  loots: number;
}

/** Visit of a boss: a guest who disrupts the feast at a fixed time of the day. */
export interface BossVisit {
  readonly refId: number;
  readonly end: number;
  readonly hpMax: number;
  /** Attack damage of the strongest player at the start of the boss's visit. Scores are relative to this value. */
  readonly blow: number;
  hp: number;
  readonly scores: Record<number, number>;
  /** Number of times that each player was plundered, by player id. */
  readonly looted: Record<number, number>;
  readonly seats: Record<number, BossParticipation>;
  logs: MessageBody<CmdReceptionBossScoreLog>[];
  /** Ids of the players whose reward for the boss ranking is settled: mailed, or not earned. */
  readonly paid: number[];
}

/** State of the feast that all players in an area (a group of servers) share. */
interface FeastState {
  lastId: number;
  feasts: number;
  process: number;
  logs: MessageBody<CmdReceptionFeastLogVO>[];
  talks: NegotiationState[];
  readonly sittings: Record<string, BossVisit>;
}

const hall = defineRoundState<FeastState>(
  'reception',
  () => ({ lastId: 0, feasts: 0, process: 0, logs: [], talks: [], sittings: {} }),
  defineAreaState,
);
/** State of the feast, which all players of the area share. */
export const feastStateOf = (round: Round): FeastState => hall(round.player, round);
export const feastConfigOf = ({ rows }: { readonly rows: RowReader }) => rows(receptionConfigRef).at(-1)!;

const shop = (isDaily: boolean) => (rows: RowReader) =>
  rows(receptionShopRef)
    .filter(({ resetType }) => (resetType === DAILY) === isDaily)
    .map(createFeastPack);

export const reception = activity(CmdEnumActivityType.reception, {
  talkGoals: goals({
    rows: (rows) => rows(receptionNegotiaveCountRef).map(createFeastGoal),
    counts: (what, count) => (what === NEGOTIATION_ACTION ? count : 0),
  }),
  feastGoals: goals({
    rows: (rows) => rows(receptionFeastRef).map(createFeastGoal),
    now: ({ round }) => feastStateOf(round).feasts,
  }),
  daily: packs({ rows: shop(true), daily: true }),
  packs: packs({
    rows: shop(false),
    payType: CmdPayType.receptionType,
    tell(player, { activityId, refId, count, reward: rewards }) {
      const [run] = reception.runs(player);
      if (run?.isOngoing) contributeToFeast(run, feastPackScore(run, refId));
      player.tell(CmdCode.ReceptionShopChargeBc, { activityId, refId, count, rewards });
    },
  }),
  ranking: ranking({
    bands: (rows) =>
      withRankRanges(rows(receptionFeastRankRef)).map((row) => ({
        rank: row.places,
        reward: joinTitleAndReward(row.title, row.reward),
      })),
    pace: PACE,
    across: true,
  }),
  guilds: ranking({
    bands: (rows) =>
      withRankRanges(rows(receptionFeastGuildRankRef)).map((row) => ({
        rank: row.places,
        reward: row.leaderReward,
        others: row.commonReward,
      })),
    members: () => [],
    pace: PACE,
    across: true,
  }),
  own: () => ({
    search: { count: 0, since: 0 },
    searchesBought: 0,
    event: 0,
    strengths: 0,
    aid: { day: 0, left: 0, bought: 0 },
  }),
});
/** A player's round of the feast activity: progress, design tables and rankings. */
export type FeastRun = RoundOf<typeof reception>;

/** Score for buying a pack in the feast's shop. Counts towards the feast and the rankings. */
export const feastPackScore = ({ rows }: FeastRun, id: number): number =>
  rows(receptionShopRef).find(({ refId }) => refId === id)?.feastScore ?? 0;

/** Damage of a player's attack on a boss or difficult guest: total power of the partners in the line-up, at least 1. */
export const attackDamage = (player: Player): number => Math.max(1, powerOf(player));
/** Highest attack damage of all players who share the feast. Scales the hit points of bosses and difficult guests. */
export const maxAttackDamage = (player: Player): number => Math.max(...playersInArea(player).map(attackDamage));

/** Adds score to the common feast, but not to the rankings. Enough score completes a feast and starts the next. */
export function addFeastScore(round: Round, score: number, log?: MessageBody<CmdReceptionFeastLogVO>): void {
  const own = feastStateOf(round);
  const { feastScore } = feastConfigOf(round);
  own.feasts += Math.floor((own.process + score) / feastScore);
  own.process = (own.process + score) % feastScore;
  if (log) own.logs = [log, ...own.logs].slice(0, MAX_LOG_ENTRIES);
  const news = { activityId: round.activityId, log, feastCount: own.feasts, feastProcess: own.process };
  for (const guest of playersInArea(round.player)) guest.tell(CmdCode.ReceptionFeastBc, news);
}

/** Adds a player's score to the common feast, to the player ranking and to the guild ranking. */
export function contributeToFeast(run: FeastRun, score: number, log?: MessageBody<CmdReceptionFeastLogVO>): void {
  if (score === 0) return;
  run.ranking.add(score);
  run.guilds.add(score);
  addFeastScore(run, score, log);
}
