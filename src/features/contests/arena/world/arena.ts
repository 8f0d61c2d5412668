import { findRankBand } from '#features/contests/rankContest/ContestRules';
import { sendMail } from '#features/people/email/world/email';
import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdArenaChallengeRspMsg, type CmdBattleResultInfo, CmdRankType } from '#protocol/net';
import { DAY, FIRST_MONDAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { MAX_BATTLE_REPORTS, saveBattleReport, teamOf } from '#world/kit/battles';
import { definePlayerState } from '#world/kit/defineState';
import { fight } from '#world/kit/fight';
import { deduct, type Goods, grant, resolveGoods } from '#world/kit/goods';
import { playersOnServer } from '#world/kit/people';
import { rankingBoards } from '#world/kit/ranks';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { layerNumber, MAX_FAST_CHALLENGES, weeklyRewards } from '../ArenaRules';
import { arenaPartitionRef } from '../tables';
import * as arena from './arenaKit';

const TICKET = 100026;
const [WON, LOST] = [20, 10];
/**
 * Distances in rank to the offered opponents, as shares of the player's rank. At rank 100, the opponents have about the
 * ranks 97, 94, 90, 85 and 105.
 */
const ABOVE = [0.03, 0.06, 0.1, 0.15];
const BELOW = 0.05;
/** Random variation of the opponents' rank distances (`ABOVE`, `BELOW`), so that a refresh finds other opponents. */
const SPREAD = 0.25;
/**
 * Interval at which a bot or a generated opponent challenges each player. `CHALLENGE_REACH` limits the challenger's
 * rank: with 0.15, the player at rank 100 is challenged from the ranks 101 to 115.
 */
const CHALLENGE_INTERVAL = 16 * HOUR;
const CHALLENGE_REACH = 0.15;
const REPORTS = 'arena';
/** Maximum number of rows in the arena ranking. */
const MAX_RANKING_ROWS = 100;

const galleries = loadRows(arenaPartitionRef);

/** Entry in the challenge log of a player, with the result from this player's point of view. */
interface Report {
  readonly battleId: number;
  readonly battleTime: number;
  readonly oldRank: number;
  readonly newRank: number;
  readonly isVictory: boolean;
  readonly isHost: boolean;
  readonly other: number;
}

interface Memory {
  reports: Report[];
  /** Ids of the opponents offered to the player. */
  opponents: number[];
}

const memory = definePlayerState<Memory>('arenaReports', () => ({ reports: [], opponents: [] }));

const coins = (count: number): Goods[] => [{ id: arena.ARENA_COIN, count }];

/** Returns the player's rank; newcomers get the last rank. Refuses the request if the arena is locked. */
function requireArenaRank(player: Player): number {
  requireFeatureOpen(player, eOpenRefId.arena);
  arena.enterArena(player);
  return arena.arenaRankOf(player);
}

function findOpponents(player: Player): number[] {
  const own = requireArenaRank(player);
  const places = arena.arenaRanking(player);
  const step = (share: number): number => Math.round(own * share * (1 + SPREAD * (2 * Math.random() - 1)));
  const found = new Set<number>();
  for (const share of ABOVE) {
    let place = own - Math.max(1, step(share));
    // Near rank 1, several distances in `ABOVE` lead to the same rank: take the next better rank that isn't used yet.
    while (found.has(place)) place--;
    if (place >= 1) found.add(place);
  }
  const below = own + Math.max(1, step(BELOW));
  if (own < places.length) found.add(Math.min(places.length, below));
  return [...found].map((place) => places[place - 1]!);
}

const divisionOf = (place: number): number => layerNumber(place)?.ref.refId ?? galleries.length + 1;

/** Rewards for galleries (ranges of ranks) reached for the first time. Better galleries have lower ids. */
const firstRewards = (before: number, after: number): Goods[] =>
  galleries.filter(({ refId }) => refId < before && refId >= after).flatMap(({ reward }) => resolveGoods(reward));

/** Saves a challenge in the player's log, with the result from the player's point of view. */
function saveReport(
  player: Player,
  other: number,
  before: number,
  isHost: boolean,
  result: MessageBody<CmdBattleResultInfo>,
): void {
  const { clock } = player.world;
  const isVictory = result.isVictory === isHost;
  const own = memory(player);
  const report: Report = {
    battleId: saveBattleReport(player, { ...result, isVictory }, REPORTS),
    battleTime: clock.now(),
    oldRank: before,
    newRank: arena.arenaRankOf(player),
    isVictory,
    isHost,
    other,
  };
  own.reports = [report, ...own.reports].slice(0, MAX_BATTLE_REPORTS);
}

/**
 * Swaps the ranks if the challenger beat an opponent with a better rank. Then updates the challenge logs of the real
 * players involved.
 */
function applyResult(near: Player, host: number, guest: number, result: MessageBody<CmdBattleResultInfo>): void {
  const from = arena.arenaRankOf(near, host);
  const to = arena.arenaRankOf(near, guest);
  if (result.isVictory && to < from) arena.swapArenaRanks(near, host, guest);
  const sides = [
    [host, guest, from],
    [guest, host, to],
  ] as const;
  for (const [id, other, before] of sides) {
    const player = near.world.players.get(id);
    if (!player || player.isNeighbour) continue;
    saveReport(player, other, before, id === host, result);
    arena.sendArenaRank(player);
  }
}

/** Counts challenges for the tasks that require arena challenges or battles. */
function recordChallenges(player: Player, count = 1): void {
  recordAction(player, 'arena', count);
  recordAction(player, 'battle', count);
}

function challenge(player: Player, other: number): MessageBody<CmdArenaChallengeRspMsg> {
  const oldRank = requireArenaRank(player);
  checkOffered(player, other);
  if (arena.arenaRankOf(player, other) > oldRank) throw new Refusal('对方已经坐到你后面去了');
  deduct(player, [{ id: TICKET, count: 1 }]);
  const before = divisionOf(arena.arenaStateOf(player).best);
  const own = teamOf(player);
  const result = fight(own, arena.arenaTeamOf(player, other, own));
  applyResult(player, player.id, other, result);
  recordChallenges(player);
  const newRank = arena.arenaRankOf(player);
  const { best } = arena.arenaStateOf(player);
  const first = grant(player, firstRewards(before, divisionOf(best)));
  return {
    rank: { newRank, oldRank, enemyRank: arena.arenaRankOf(player, other), reward: first },
    refId: divisionOf(newRank),
    historyRank: best,
    result,
    reward: grant(player, coins(result.isVictory ? WON : LOST)),
  };
}

function checkOffered(player: Player, other: number): void {
  if (!memory(player).opponents.includes(other) || !arena.arenaRankOf(player, other))
    throw new Refusal('对方已经离场了，换一位吧');
}

export const requestHandlers: Handlers = {
  [CmdCode.ArenaInfo]: (player) => {
    requireArenaRank(player);
    return { vo: arena.ownArenaRecord(player), topInfo: arena.arenaLeaderOf(player) };
  },
  [CmdCode.ArenaMatch]: (player, { refresh }) => {
    const own = memory(player);
    const areThere = own.opponents.length > 0 && own.opponents.every((id) => arena.arenaRankOf(player, id));
    if (refresh || !areThere) own.opponents = findOpponents(player);
    return { items: own.opponents.map((id) => arena.arenaRecordOf(player, id)) };
  },
  [CmdCode.ArenaChallenge]: (player, { playerId }) => challenge(player, playerId),
  [CmdCode.ArenaFastChallenge]: (player, { playerId, count }) => {
    const own = requireArenaRank(player);
    checkOffered(player, playerId);
    if (arena.arenaRankOf(player, playerId) < own) throw new Refusal('对方坐得比你高，要好好辩一场');
    if (!(count >= 1 && count <= MAX_FAST_CHALLENGES)) throw new Refusal('一次最多辩五场');
    deduct(player, [{ id: TICKET, count }]);
    recordChallenges(player, count);
    return { playerId, reward: Array.from({ length: count }, () => ({ reward: grant(player, coins(WON)) })) };
  },
  [CmdCode.ArenaTakeReward]: (player) => {
    requireArenaRank(player);
    const { coins: count } = arena.updatePurse(player);
    if (count === 0) throw new Refusal('还没有攒下收益');
    arena.arenaStateOf(player).purse = arena.emptyPurse(player.world);
    return { playerVO: arena.ownArenaRecord(player), reward: grant(player, coins(count)) };
  },
  [CmdCode.ArenaChallengeList]: (player) => ({
    items: memory(player).reports.map(({ other, ...report }) => ({
      ...report,
      vo: arena.arenaRecordOf(player, other),
    })),
  }),
};

defineRepeatingEvent('arenaChallenge', { every: CHALLENGE_INTERVAL }, (elder, random) => {
  for (const player of playersOnServer(elder)) {
    const place = arena.arenaRankOf(player);
    if (!place) continue;
    const near = arena.arenaRanking(player).slice(place, place + Math.ceil(place * CHALLENGE_REACH));
    const rivals = near.filter((id) => elder.world.players.get(id)?.isNeighbour ?? true);
    const rival = pickRandom(rivals, random);
    const own = teamOf(player);
    if (rival) applyResult(player, rival, player.id, fight(arena.arenaTeamOf(player, rival, own), own, random));
  }
});

defineRepeatingEvent('arenaWeek', { every: 7 * DAY, at: FIRST_MONDAY, reach: 7 * DAY }, (elder) => {
  const { clock, store } = elder.world;
  const days = clock.dayOf() - clock.dayOf(store.data.openTime) + 1;
  for (const player of playersOnServer(elder)) {
    const place = arena.arenaRankOf(player);
    const band = findRankBand(weeklyRewards(days), place);
    if (band)
      sendMail(
        player,
        1,
        '擂台周奖',
        `上一周结束时，你坐在擂台第 ${place} 名的位子上。街坊们听得过瘾，这份周奖请收好。`,
        band.reward,
      );
  }
});

rankingBoards.set(CmdRankType.arena, {
  list: (player) =>
    arena
      .arenaRanking(player)
      .slice(0, MAX_RANKING_ROWS)
      .map((id) => {
        const { nickname: playerName, power: playerScore, ...card } = arena.arenaRecordOf(player, id);
        return { ...card, playerName, playerScore, serverId: player.record.serverId };
      }),
  own: (player) => ({ myRank: arena.arenaRankOf(player), myScore: arena.arenaPowerOf(player, player.id) }),
  reward: () => [],
});

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.arenaMaxRank = arena.arenaStateOf(player).best;
  });
}
