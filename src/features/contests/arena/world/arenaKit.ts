import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { type CmdArenaPlayerVO, CmdPlayerPersonalityType, type CmdTopInfo } from '#protocol/net';
import { beside, teamOf } from '#world/kit/battles';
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
/** The last place is for half of what people have on this level: the arena opens on it. */
const FIRST_LEVEL = 19;

interface Ladder {
  /** Who sits where, the first place first. Guests have negative ids: the places for which they are strong enough. */
  places: number[];
  /** What the first and the last place ask for. */
  readonly most: number;
  readonly least: number;
}

/** People sit where their line-up belongs. Who is too weak stays out, and guests fill the rest. */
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

/** Strength falls by an equal share from place to place. */
const strengthAt = ({ most, least }: Ladder, place: number): number =>
  Math.round(most * (least / most) ** ((place - 1) / (PLACES - 1)));

export const placesAround = (player: Player): readonly number[] => ladder(player).places;

/** From 1 on; nothing for who hasn't come yet. */
export const placeOf = (player: Player, id = player.id): number => ladder(player).places.indexOf(id) + 1;

// Guests

const TRADES = ['说书人', '账房', '画师', '琴师', '茶博士', '花匠', '船家', '药师', '棋手', '厨子'];
const MORE_TRADES = ['裁缝', '灯匠', '掌柜', '信使', '学子', '戏迷', '书商', '香师', '磨镜人', '糖匠'];
const GUESTS = [...TRADES, ...MORE_TRADES];
const NAMES = '长庚 青黛 知秋 半夏 九思 予安 清和 如晦 听澜 怀瑾 见山 拾翠 南星 忍冬 白露'.split(' ');
const faceOf = (id: number): number => GUEST_FACES[-id % GUEST_FACES.length]!;

/** No two are called alike, and neither are those who sit side by side. */
function nameOf(id: number): string {
  const trade = -id % GUESTS.length;
  return `${GUESTS[trade]}${NAMES[(trade + Math.floor(-id / GUESTS.length)) % NAMES.length]}`;
}

export const powerIn = (player: Player, id: number): number =>
  id < 0 ? strengthAt(ladder(player), -id) : powerOf(requirePlayer(player.world, id));

/**
 * Whom nobody plays is as strong beside `rival` as it should be. A guest brings the partners of a neighbour who is
 * about as strong.
 */
export function teamIn(player: Player, id: number, rival: Team): Team {
  if (isPlayed(player, id)) return teamOf(requirePlayer(player.world, id));
  if (id > 0) return beside(teamOf(requirePlayer(player.world, id)), rival);
  const power = powerIn(player, id);
  const near = botsOf(player).findLast((one) => powerOf(one) >= power) ?? botsOf(player)[0]!;
  const guest = { playerId: id, nickname: nameOf(id), figure: `${faceOf(id)}`, power };
  return beside({ ...teamOf(near), player: guest }, rival);
}

// Records

interface Own {
  /** The best place that she ever had. */
  best: number;
  purse: Purse;
}

/** What somebody played has in the arena. */
export const arenaOf = definePlayerState<Own>('arenaPlace', ({ world }) => ({ best: UNRANKED, purse: empty(world) }));

/** She has just come, or has taken everything. */
export function empty({ clock }: World): Purse {
  const now = clock.now();
  return { coins: 0, countedAt: now, takenAt: now };
}

/** As it stands now. Who moves is paid for where she sat until then. */
export function purseOf(player: Player): Purse {
  const own = arenaOf(player);
  own.purse = grown(own.purse, placeOf(player), player.world.clock.now());
  return own.purse;
}

/** Somebody as the arena shows her to a player. */
export function recordIn(player: Player, id: number): Body<CmdArenaPlayerVO> {
  const common = { playerId: id, currRank: placeOf(player, id), power: powerIn(player, id) };
  if (id > 0) return { ...publicProfile(requirePlayer(player.world, id)), ...common };
  return {
    ...common,
    nickname: nameOf(id),
    playerPersonality: [{ type: CmdPlayerPersonalityType.avatar, refId: faceOf(id) }],
  };
}

export function ownRecord(player: Player): Body<CmdArenaPlayerVO> {
  const { coins, countedAt, takenAt } = purseOf(player);
  return {
    ...recordIn(player, player.id),
    historyRank: arenaOf(player).best,
    lastRewardTime: takenAt,
    autoRewardTime: countedAt,
    autoRewards: coins > 0 ? [itemVO({ id: COIN, count: coins })] : [],
  };
}

export function topOf(player: Player): Body<CmdTopInfo> {
  const { playerId, nickname, playerPersonality } = recordIn(player, placesAround(player)[0]!);
  return { playerId, nickname, playerPersonality };
}

// Who moves

const isPlayed = ({ world }: Player, id: number): boolean => id > 0 && !requirePlayer(world, id).isNeighbour;

/** A newcomer takes the last place. Somebody whom nobody plays makes room; nobody else has to leave. */
export function enter(player: Player): void {
  const own = ladder(player);
  if (placeOf(player)) return;
  const gone = own.places.findLastIndex((id) => !isPlayed(player, id));
  const below = own.places.slice(gone + 1).map((id) => requirePlayer(player.world, id));
  for (const one of below) purseOf(one);
  own.places.splice(gone, 1);
  own.places.push(player.id);
  // Who sat below has moved up.
  for (const one of below) tellPlace(one);
  arenaOf(player).purse = empty(player.world);
  arrive(player);
}

/** Two change their seats. */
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
