import { withTitle } from '#features/contests/rankContest/ContestRules';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import {
  CmdEnumActivityType,
  CmdPayType,
  type CmdReceptionBossScoreLog,
  type CmdReceptionFeastLogVO,
} from '#protocol/net';
import { activity, type RunOf } from '#world/kit/activity/activity';
import type { Rows } from '#world/kit/activity/files';
import { goals } from '#world/kit/activity/goals';
import { ofRound } from '#world/kit/activity/memory';
import { packs } from '#world/kit/activity/packs';
import type { Round } from '#world/kit/activity/parts';
import { ranking } from '#world/kit/activity/ranking';
import { defineAreaState } from '#world/kit/defineState';
import { powerOf } from '#world/kit/partners';
import { playersAcross } from '#world/kit/people';
import type { Player } from '#world/Player';
import { DAILY, goalOf, packOf, withPlaces } from '../FeastRules';
import {
  receptionConfigRef,
  receptionFeastGuildRankRef,
  receptionFeastRankRef,
  receptionFeastRef,
  receptionNegotiaveCountRef,
  receptionShopRef,
} from '../tables';

/** What a neighbour who plays daily gathers in a day. */
const PACE = 150;
const LOGS = 30;
/** The deed that the goals of negotiations count. */
export const TALKED = 'receptionTalk';

/** A negotiation that somebody found. */
export interface Talk {
  readonly id: number;
  readonly refId: number;
  readonly finder: number;
  readonly createTime: number;
  readonly hpMax: number;
  hp: number;
  /** The guild with which it is shared. */
  guild: number;
  /** How often each has joined it. */
  readonly joins: Record<number, number>;
  /** Who ended it. */
  lastAttacker: number;
  /** The finder has her reward. */
  isPaid: boolean;
}

/** What somebody who plays did while a guest was there. */
interface Seat {
  lastAtkTime: number;
  /** How often she paid for a rest, and how often she plundered. */
  rests: number;
  loots: number;
}

/** A guest that nobody can stand, from coming to going. */
export interface Sitting {
  readonly refId: number;
  readonly end: number;
  readonly hpMax: number;
  /** What the strongest player can say at once. */
  readonly blow: number;
  hp: number;
  readonly scores: Record<number, number>;
  /** How often each was plundered. */
  readonly looted: Record<number, number>;
  readonly seats: Record<number, Seat>;
  logs: Body<CmdReceptionBossScoreLog>[];
  /** Who has the reward of her place. */
  readonly paid: number[];
}

/** What all who cook for one feast have in common. */
interface Hall {
  lastId: number;
  feasts: number;
  process: number;
  logs: Body<CmdReceptionFeastLogVO>[];
  talks: Talk[];
  readonly sittings: Record<string, Sitting>;
}

const hall = ofRound<Hall>(
  'reception',
  () => ({ lastId: 0, feasts: 0, process: 0, logs: [], talks: [], sittings: {} }),
  defineAreaState,
);
export const hallOf = (round: Round): Hall => hall(round.player, round);
export const configOf = ({ rows }: { readonly rows: Rows }) => rows(receptionConfigRef).at(-1)!;

const shop = (isDaily: boolean) => (rows: Rows) =>
  rows(receptionShopRef)
    .filter(({ resetType }) => (resetType === DAILY) === isDaily)
    .map(packOf);

export const reception = activity(CmdEnumActivityType.reception, {
  talkGoals: goals({
    rows: (rows) => rows(receptionNegotiaveCountRef).map(goalOf),
    counts: (what, count) => (what === TALKED ? count : 0),
  }),
  feastGoals: goals({
    rows: (rows) => rows(receptionFeastRef).map(goalOf),
    now: ({ round }) => hallOf(round).feasts,
  }),
  daily: packs({ rows: shop(true), daily: true }),
  packs: packs({
    rows: shop(false),
    payType: CmdPayType.receptionType,
    tell(player, { activityId, refId, count, reward: rewards }) {
      const [run] = reception.runs(player);
      if (run?.isOngoing) serve(run, scoreOfPack(run, refId));
      player.tell(CmdCode.ReceptionShopChargeBc, { activityId, refId, count, rewards });
    },
  }),
  ranking: ranking({
    bands: (rows) =>
      withPlaces(rows(receptionFeastRankRef)).map((row) => ({
        rank: row.places,
        reward: withTitle(row.title, row.reward),
      })),
    pace: PACE,
    across: true,
  }),
  guilds: ranking({
    bands: (rows) =>
      withPlaces(rows(receptionFeastGuildRankRef)).map((row) => ({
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
export type Run = RunOf<typeof reception>;

export const scoreOfPack = ({ rows }: Run, id: number): number =>
  rows(receptionShopRef).find(({ refId }) => refId === id)?.feastScore ?? 0;

/** What somebody can say at once: by her line-up, and something in any case. */
export const blowOf = (player: Player): number => Math.max(1, powerOf(player));
/** Patience is measured by what the strongest of them can say. */
export const strongestBlow = (player: Player): number => Math.max(...playersAcross(player).map(blowOf));

/** Something more stands on the table. Enough makes a feast, and the next one begins. */
export function cook(round: Round, score: number, log?: Body<CmdReceptionFeastLogVO>): void {
  const own = hallOf(round);
  const { feastScore } = configOf(round);
  own.feasts += Math.floor((own.process + score) / feastScore);
  own.process = (own.process + score) % feastScore;
  if (log) own.logs = [log, ...own.logs].slice(0, LOGS);
  const news = { activityId: round.activityId, log, feastCount: own.feasts, feastProcess: own.process };
  for (const guest of playersAcross(round.player)) guest.tell(CmdCode.ReceptionFeastBc, news);
}

/** The same by somebody who plays: it also counts for her place, and for that of her guild. */
export function serve(run: Run, score: number, log?: Body<CmdReceptionFeastLogVO>): void {
  if (score === 0) return;
  run.ranking.add(score);
  run.guilds.add(score);
  cook(run, score, log);
}
