import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdArenaPlayerVO, CmdPlayerPersonalityType, type CmdTopInfo } from '#protocol/net';
import { scaleTeam, teamOf } from '#world/kit/battles';
import { definePlayerState, defineServerState } from '#world/kit/defineState';
import type { Team } from '#world/kit/fight';
import { itemVO } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import { botsOf, publicProfile, requirePlayer } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { ARENA_OPPONENT_AVATARS, type ArenaPurse, accrueCoins, UNRANKED } from '../ArenaRules';
import { arenaRankRef } from '../tables';

/** Item id of the arena's currency. */
export const ARENA_COIN = 100027;
const PLACES = loadRows(arenaRankRef).length;
/** Player level that unlocks the arena. The weakest generated opponent has half the power of a bot at this level. */
const FIRST_LEVEL = 19;

interface Ladder {
  /** Participants' ids by rank, starting with rank 1. Generated opponents have negative ids: -5 started at rank 5. */
  places: number[];
  /** Power of the generated opponents for the first rank (`most`) and for the last rank (`least`). */
  readonly most: number;
  readonly least: number;
}

/** Arena ranking of a server. Starts with bots, ranked by power, and generated opponents at all other ranks. */
const ladder = defineServerState<Ladder>('arena', (player) => {
  const people = botsOf(player).map((one) => ({ id: one.id, level: one.record.level, power: powerOf(one) }));
  const most = Math.max(...people.map(({ power }) => power));
  const least = (people.find(({ level }) => level === FIRST_LEVEL)?.power ?? most) / 2;
  const places = Array.from({ length: PLACES }, (_, i) => -1 - i);
  for (const { id, power } of people) {
    if (power < least) continue;
    const belongs = Math.floor(((PLACES - 1) * Math.log(most / power)) / Math.log(most / least));
    const free = places.findIndex((one, i) => i >= belongs && one < 0);
    if (free >= 0) places[free] = id;
  }
  return { places, most, least };
});

/** Power of the generated opponent for a rank. From each rank to the next, the power falls by the same ratio. */
const requiredPower = ({ most, least }: Ladder, place: number): number =>
  Math.round(most * (least / most) ** ((place - 1) / (PLACES - 1)));

/** Ids of all participants in the arena, sorted by rank. Generated opponents have negative ids. */
export const arenaRanking = (player: Player): readonly number[] => ladder(player).places;

/** Rank of a participant, from 1 on; 0 for a player who hasn't entered the arena. */
export const arenaRankOf = (player: Player, id = player.id): number => ladder(player).places.indexOf(id) + 1;

// Names and avatars of generated opponents

const TRADES = ['说书人', '账房', '画师', '琴师', '茶博士', '花匠', '船家', '药师', '棋手', '厨子'];
const MORE_TRADES = ['裁缝', '灯匠', '掌柜', '信使', '学子', '戏迷', '书商', '香师', '磨镜人', '糖匠'];
const GUESTS = [...TRADES, ...MORE_TRADES];
const NAMES = '长庚 青黛 知秋 半夏 九思 予安 清和 如晦 听澜 怀瑾 见山 拾翠 南星 忍冬 白露'.split(' ');
const faceOf = (id: number): number => ARENA_OPPONENT_AVATARS[-id % ARENA_OPPONENT_AVATARS.length]!;

/** Unique name of a generated opponent: profession and first name. Both differ between adjacent ids. */
function nameOf(id: number): string {
  const trade = -id % GUESTS.length;
  return `${GUESTS[trade]}${NAMES[(trade + Math.floor(-id / GUESTS.length)) % NAMES.length]}`;
}

/** Power of an arena participant. Negative ids are generated opponents. */
export const arenaPowerOf = (player: Player, id: number): number =>
  id < 0 ? requiredPower(ladder(player), -id) : powerOf(requirePlayer(player.world, id));

/** Returns a participant's team. Scales a bot's attack and hit points by the ratio of its power to `rival`'s. */
export function arenaTeamOf(player: Player, id: number, rival: Team): Team {
  if (isPlayed(player, id)) return teamOf(requirePlayer(player.world, id));
  if (id > 0) return scaleTeam(teamOf(requirePlayer(player.world, id)), rival);
  const power = arenaPowerOf(player, id);
  const near = botsOf(player).findLast((one) => powerOf(one) >= power) ?? botsOf(player)[0]!;
  const guest = { playerId: id, nickname: nameOf(id), figure: `${faceOf(id)}`, power };
  return scaleTeam({ ...teamOf(near), player: guest }, rival);
}

interface Own {
  /** Best rank that the player has ever reached. */
  best: number;
  purse: ArenaPurse;
}

/** Saved arena data of a player: the best rank ever reached, and the unclaimed coins. */
export const arenaStateOf = definePlayerState<Own>('arenaPlace', ({ world }) => ({
  best: UNRANKED,
  purse: emptyPurse(world),
}));

/** Creates an empty purse, which counts the coins earned from now on. */
export function emptyPurse({ clock }: World): ArenaPurse {
  const now = clock.now();
  return { coins: 0, countedAt: now, takenAt: now };
}

/** Adds the coins earned so far. Call this before a player's rank changes, because the income depends on the rank. */
export function updatePurse(player: Player): ArenaPurse {
  const own = arenaStateOf(player);
  own.purse = accrueCoins(own.purse, arenaRankOf(player), player.world.clock.now());
  return own.purse;
}

/** Arena data of a player, bot or generated opponent, as sent to the client. */
export function arenaRecordOf(player: Player, id: number): MessageBody<CmdArenaPlayerVO> {
  const common = { playerId: id, currRank: arenaRankOf(player, id), power: arenaPowerOf(player, id) };
  if (id > 0) return { ...publicProfile(requirePlayer(player.world, id)), ...common };
  return {
    ...common,
    nickname: nameOf(id),
    playerPersonality: [{ type: CmdPlayerPersonalityType.avatar, refId: faceOf(id) }],
  };
}

/** The player's own arena data for the client, with the coins that the player can collect. */
export function ownArenaRecord(player: Player): MessageBody<CmdArenaPlayerVO> {
  const { coins, countedAt, takenAt } = updatePurse(player);
  return {
    ...arenaRecordOf(player, player.id),
    historyRank: arenaStateOf(player).best,
    lastRewardTime: takenAt,
    autoRewardTime: countedAt,
    autoRewards: coins > 0 ? [itemVO({ id: ARENA_COIN, count: coins })] : [],
  };
}

/** Message data about the participant on rank 1, who can be a generated opponent. */
export function arenaLeaderOf(player: Player): MessageBody<CmdTopInfo> {
  const { playerId, nickname, playerPersonality } = arenaRecordOf(player, arenaRanking(player)[0]!);
  return { playerId, nickname, playerPersonality };
}

const isPlayed = ({ world }: Player, id: number): boolean => id > 0 && !requirePlayer(world, id).isNeighbour;

/** Adds a newcomer at the last rank. The lowest ranked bot or generated opponent leaves the arena to make room. */
export function enterArena(player: Player): void {
  const own = ladder(player);
  if (arenaRankOf(player)) return;
  const gone = own.places.findLastIndex((id) => !isPlayed(player, id));
  const below = own.places.slice(gone + 1).map((id) => requirePlayer(player.world, id));
  for (const one of below) updatePurse(one);
  own.places.splice(gone, 1);
  own.places.push(player.id);
  // Each player below the removed participant has moved up one rank.
  for (const one of below) {
    updateBestRank(one);
    sendArenaRank(one);
  }
  arenaStateOf(player).purse = emptyPurse(player.world);
  updateBestRank(player);
}

/** Swaps the ranks of two participants. Real players first get the coins earned at their old rank. */
export function swapArenaRanks(player: Player, one: number, other: number): void {
  const { places } = ladder(player);
  const played = [one, other].filter((id) => isPlayed(player, id)).map((id) => requirePlayer(player.world, id));
  for (const somebody of played) updatePurse(somebody);
  const [from, to] = [places.indexOf(one), places.indexOf(other)];
  [places[from], places[to]] = [other, one];
  for (const somebody of played) updateBestRank(somebody);
}

function updateBestRank(player: Player): void {
  const own = arenaStateOf(player);
  const place = arenaRankOf(player);
  if (place >= own.best) return;
  own.best = place;
  player.tell(CmdCode.PlayerBc, { attr: [{ key: 'arenaMaxRank', type: 'int64', int64Value: place }] });
}

/** Sends arena data to the player's client: the player's rank and unclaimed coins, and the arena's leader. */
export const sendArenaRank = (player: Player): void =>
  player.tell(CmdCode.ArenaRankBc, {
    currRank: arenaRankOf(player),
    playerVO: ownArenaRecord(player),
    topInfo: arenaLeaderOf(player),
  });
