import { bandOf } from '#features/contests/rankContest/ContestRules';
import type { Body } from '#protocol/message';
import type { CmdMyRankDataInfo, CmdRankDataInfo, CmdRankType } from '#protocol/net';
import type { Player } from '../Player';
import type { World } from '../world';
import { type Goods, resolveGoods } from './goods';
import { type Guild, guildsAcross, guildsOf, membersOf, presidentOf } from './guilds';
import { everybody, everybodyAcross, publicProfile, requirePlayer } from './people';

/** What the places from the first to the last one of `rank` bring: "4_10". */
export interface Band {
  readonly rank: string;
  readonly reward: string;
  /** Where guilds compete, what all but the president win, if that is something else. */
  readonly others?: string;
}

/** Who competes: without more, players and neighbours of one server. */
export interface Field {
  /** Of all servers of an area. */
  readonly across?: boolean;
  /** Guilds, by what their members have together. */
  readonly guilds?: boolean;
}

/** Where somebody stands, or a guild. Plain data, so that it can be written down when a contest ends. */
export interface Place {
  readonly id: number;
  readonly score: number;
  /** How a guild was called then, and its members, the best first. */
  readonly guild?: { readonly sign: ReturnType<typeof signOf>; readonly members: readonly Place[] };
}

export interface Board {
  /** All who have a score, the highest first. */
  list(player: Player): Body<CmdRankDataInfo>[];
  /** Place 0 is for those without a score. Where guilds compete, it is that of her guild. */
  own(player: Player): Standing;
  /** What her place brings. */
  reward(player: Player): Goods[];
}
type Standing = Body<CmdMyRankDataInfo> & { readonly myRank: number; readonly myScore: number };

export const boards = new Map<CmdRankType, Board>();
/** The same for all servers that meet. */
export const boardsAcross = new Map<CmdRankType, Board>();

/**
 * A board on which players and neighbours stand together. For points that are collected `score` reads what the feature
 * remembers, and neighbours keep up by a `habit` or, also where nobody plays, by `rivalScore`.
 */
export function ranks(type: CmdRankType, score: (player: Player) => number, bands: readonly Band[] = []): Board {
  if (boards.has(type)) throw new Error(`two boards of type ${type}`);
  const board = boardOf(score, bands);
  boards.set(type, board);
  boardsAcross.set(type, boardOf(score, bands, { across: true }));
  return board;
}

/** One that its feature shows by itself: `boardOf(coinsOf, bands, { across: true, guilds: true })`. */
export function boardOf(score: (player: Player) => number, bands: readonly Band[] = [], field?: Field): Board {
  const own: Board['own'] = (player) => standingIn(placesOf(player, score, field), player);
  return {
    own,
    list: (player) => rowsOf(player.world, placesOf(player, score, field)),
    reward: (player) => resolveGoods(bandOf(bands, own(player).myRank)?.reward ?? ''),
  };
}

/** How all stand with whom somebody competes. */
export function placesOf(player: Player, score: (one: Player) => number, { across, guilds }: Field = {}): Place[] {
  const { world, record } = player;
  if (!guilds) {
    const people = across ? everybodyAcross(player) : everybody(world, record.serverId);
    return ranked(people, score).filter(hasScore);
  }
  return (across ? guildsAcross(player) : guildsOf(player))
    .map((guild) => {
      const members = ranked(membersOf(world, guild), score);
      const sum = members.reduce((all, one) => all + one.score, 0);
      return { id: guild.id, score: sum, guild: { sign: signOf(world, guild), members } };
    })
    .filter(hasScore)
    .sort((a, b) => b.score - a.score);
}

const hasScore = ({ score }: Place): boolean => score > 0;

/** Of those who are equal, the one who is played comes first. */
const ranked = (people: readonly Player[], score: (one: Player) => number): Place[] =>
  people
    .map((player) => ({ player, score: score(player) }))
    .sort((a, b) => b.score - a.score || Number(a.player.isNeighbour) - Number(b.player.isNeighbour))
    .map(({ player: { id }, score: own }) => ({ id, score: own }));

/** How a board names a guild. */
export function signOf(world: World, guild: Guild) {
  const { id: presidentId, record } = presidentOf(world, guild);
  const { nickname: presidentName, serverId } = record;
  return { playerId: guild.id, playerName: guild.name, badgeRefId: guild.badge, serverId, presidentId, presidentName };
}

export const rowsOf = (world: World, places: readonly Place[]): Body<CmdRankDataInfo>[] =>
  places.map(({ id, score: playerScore, guild }) => {
    if (guild) return { ...guild.sign, playerScore };
    const card = publicProfile(requirePlayer(world, id));
    return Object.assign(card, { playerName: card.nickname, playerScore });
  });

/** Hers, or that of the guild that she is in. */
export function standingIn(places: readonly Place[], { id: own }: Player): Standing {
  const at = places.findIndex(({ id, guild }) => (guild ? guild.members.some((one) => one.id === own) : id === own));
  return { myRank: at + 1, myScore: places[at]?.score ?? 0 };
}
