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
import { GUEST_FACES, grown, type Purse, UNRANKED } from '../ArenaRules';
import { arenaRankRef } from '../tables';

export const COIN = 100027;
const PLACES = loadRows(arenaRankRef).length;
/** Level at which the arena opens. The last rank requires half the power of a bot on this level. */
const FIRST_LEVEL = 19;

interface Ladder {
  /**
   * Ids by rank, starting with rank 1. Negative ids are generated opponents ("guests"): -5 is as strong as rank 5
   * requires.
   */
  places: number[];
  /** Power required for the first and the last rank. */
  readonly most: number;
  readonly least: number;
}

/**
 * Ranking of a server. At first, bots are ranked by power, and guests fill the other ranks. Bots below `least` are left
 * out.
 */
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

/** Power required for a rank. It falls by the same ratio from rank to rank. */
const strengthAt = ({ most, least }: Ladder, place: number): number =>
  Math.round(most * (least / most) ** ((place - 1) / (PLACES - 1)));

export const placesAround = (player: Player): readonly number[] => ladder(player).places;

/** Rank, from 1 on; 0 for a player who hasn't entered the arena. */
export const placeOf = (player: Player, id = player.id): number => ladder(player).places.indexOf(id) + 1;

// Generated opponents

const TRADES = ['说书人', '账房', '画师', '琴师', '茶博士', '花匠', '船家', '药师', '棋手', '厨子'];
const MORE_TRADES = ['裁缝', '灯匠', '掌柜', '信使', '学子', '戏迷', '书商', '香师', '磨镜人', '糖匠'];
const GUESTS = [...TRADES, ...MORE_TRADES];
const NAMES = '长庚 青黛 知秋 半夏 九思 予安 清和 如晦 听澜 怀瑾 见山 拾翠 南星 忍冬 白露'.split(' ');
const faceOf = (id: number): number => GUEST_FACES[-id % GUEST_FACES.length]!;

/** Name of a guest, made of profession and first name. Each is unique, and adjacent guests share neither part. */
function nameOf(id: number): string {
  const trade = -id % GUESTS.length;
  return `${GUESTS[trade]}${NAMES[(trade + Math.floor(-id / GUESTS.length)) % NAMES.length]}`;
}

export const powerIn = (player: Player, id: number): number =>
  id < 0 ? strengthAt(ladder(player), -id) : powerOf(requirePlayer(player.world, id));

/**
 * Team of a participant for a battle against `rival`. Bots and guests get attributes that match their power compared to
 * the rival's. A guest uses the partners of a bot with similar power.
 */
export function teamIn(player: Player, id: number, rival: Team): Team {
  if (isPlayed(player, id)) return teamOf(requirePlayer(player.world, id));
  if (id > 0) return scaleTeam(teamOf(requirePlayer(player.world, id)), rival);
  const power = powerIn(player, id);
  const near = botsOf(player).findLast((one) => powerOf(one) >= power) ?? botsOf(player)[0]!;
  const guest = { playerId: id, nickname: nameOf(id), figure: `${faceOf(id)}`, power };
  return scaleTeam({ ...teamOf(near), player: guest }, rival);
}

// Player records

interface Own {
  /** Best rank ever reached. */
  best: number;
  purse: Purse;
}

/** Saved arena state of a player. */
export const arenaOf = definePlayerState<Own>('arenaPlace', ({ world }) => ({ best: UNRANKED, purse: empty(world) }));

/** Purse without coins that starts counting now. */
export function empty({ clock }: World): Purse {
  const now = clock.now();
  return { coins: 0, countedAt: now, takenAt: now };
}

/** Adds the coins earned so far. Call this before a player's rank changes, because the income depends on the rank. */
export function purseOf(player: Player): Purse {
  const own = arenaOf(player);
  own.purse = grown(own.purse, placeOf(player), player.world.clock.now());
  return own.purse;
}

/** Record of a participant as the client receives it. */
export function recordIn(player: Player, id: number): MessageBody<CmdArenaPlayerVO> {
  const common = { playerId: id, currRank: placeOf(player, id), power: powerIn(player, id) };
  if (id > 0) return { ...publicProfile(requirePlayer(player.world, id)), ...common };
  return {
    ...common,
    nickname: nameOf(id),
    playerPersonality: [{ type: CmdPlayerPersonalityType.avatar, refId: faceOf(id) }],
  };
}

export function ownRecord(player: Player): MessageBody<CmdArenaPlayerVO> {
  const { coins, countedAt, takenAt } = purseOf(player);
  return {
    ...recordIn(player, player.id),
    historyRank: arenaOf(player).best,
    lastRewardTime: takenAt,
    autoRewardTime: countedAt,
    autoRewards: coins > 0 ? [itemVO({ id: COIN, count: coins })] : [],
  };
}

export function topOf(player: Player): MessageBody<CmdTopInfo> {
  const { playerId, nickname, playerPersonality } = recordIn(player, placesAround(player)[0]!);
  return { playerId, nickname, playerPersonality };
}

// Rank changes

const isPlayed = ({ world }: Player, id: number): boolean => id > 0 && !requirePlayer(world, id).isNeighbour;

/** Adds a newcomer at the last rank. The lowest ranked guest or bot leaves the arena; real players never have to. */
export function enter(player: Player): void {
  const own = ladder(player);
  if (placeOf(player)) return;
  const gone = own.places.findLastIndex((id) => !isPlayed(player, id));
  const below = own.places.slice(gone + 1).map((id) => requirePlayer(player.world, id));
  for (const one of below) purseOf(one);
  own.places.splice(gone, 1);
  own.places.push(player.id);
  // Players below the removed participant have moved up.
  for (const one of below) tellPlace(one);
  arenaOf(player).purse = empty(player.world);
  arrive(player);
}

/** Swaps the ranks of two participants. Real players first get the coins earned at their old rank. */
export function swap(player: Player, one: number, other: number): void {
  const { places } = ladder(player);
  const played = [one, other].filter((id) => isPlayed(player, id)).map((id) => requirePlayer(player.world, id));
  for (const somebody of played) purseOf(somebody);
  const [from, to] = [places.indexOf(one), places.indexOf(other)];
  [places[from], places[to]] = [other, one];
  for (const somebody of played) arrive(somebody);
}

function arrive(player: Player): void {
  const own = arenaOf(player);
  const place = placeOf(player);
  if (place >= own.best) return;
  own.best = place;
  player.tell(CmdCode.PlayerBc, { attr: [{ key: 'arenaMaxRank', type: 'int64', int64Value: place }] });
}

export const tellPlace = (player: Player): void =>
  player.tell(CmdCode.ArenaRankBc, {
    currRank: placeOf(player),
    playerVO: ownRecord(player),
    topInfo: topOf(player),
  });
