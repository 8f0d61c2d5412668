import { findRankBand } from '#features/contests/rankContest/ContestRules';
import type { MessageBody } from '#protocol/message';
import type { CmdMyRankDataInfo, CmdRankDataInfo, CmdRankType } from '#protocol/net';
import type { Player } from '../Player';
import type { World } from '../world';
import { type Goods, resolveGoods } from './goods';
import { type Guild, guildsInArea, guildsOnServer, membersOf, presidentOf } from './guilds';
import { competitorsInArea, competitorsOnServer, publicProfile, requirePlayer } from './people';

/** Reward for a range of ranks, such as "4_10". */
export interface RewardBand {
  readonly rank: string;
  readonly reward: string;
  /** Rewards of a guild's members, if they differ from that of its president. */
  readonly others?: string;
}

/** Participants of a ranking. By default, these are the players and bots of one server. */
export interface RankingScope {
  /** Includes all servers of the area. */
  readonly across?: boolean;
  /** Ranks guilds, by the total score of their members. */
  readonly guilds?: boolean;
}

/** A player or guild in a ranking. Plain data, so that final results can be saved. */
export interface RankedPlayer {
  readonly id: number;
  readonly score: number;
  /** Name and members of a guild at that time, the best member first. */
  readonly guild?: { readonly sign: ReturnType<typeof guildEntryVO>; readonly members: readonly RankedPlayer[] };
}

export interface RankingBoard {
  /** All entries with a score, the highest first. */
  list(player: Player): MessageBody<CmdRankDataInfo>[];
  /** Rank and score of the player, or of the player's guild. Rank 0 means that there is no score. */
  own(player: Player): Standing;
  /** Reward for the player's current rank. */
  reward(player: Player): Goods[];
}
type Standing = MessageBody<CmdMyRankDataInfo> & { readonly myRank: number; readonly myScore: number };

export const rankingBoards = new Map<CmdRankType, RankingBoard>();
/** Rankings across all servers of an area, by type. */
export const areaRankingBoards = new Map<CmdRankType, RankingBoard>();

/**
 * Registers a ranking of players and bots, for one server and for its area. `score` is also called for bots, which earn
 * points by habits (`habits.ts`) or get simulated ones (`rivals.ts`).
 */
export function defineRankingBoard(
  type: CmdRankType,
  score: (player: Player) => number,
  bands: readonly RewardBand[] = [],
): RankingBoard {
  if (rankingBoards.has(type)) throw new Error(`two boards of type ${type}`);
  const board = createRankingBoard(score, bands);
  rankingBoards.set(type, board);
  areaRankingBoards.set(type, createRankingBoard(score, bands, { across: true }));
  return board;
}

/**
 * Creates a ranking that isn't registered, because its feature displays it:
 * `createRankingBoard(coinsOf, bands, { across: true, guilds: true })`
 */
export function createRankingBoard(
  score: (player: Player) => number,
  bands: readonly RewardBand[] = [],
  field?: RankingScope,
): RankingBoard {
  const own: RankingBoard['own'] = (player) => ownRankIn(computeRanking(player, score, field), player);
  return {
    own,
    list: (player) => rankingVO(player.world, computeRanking(player, score, field)),
    reward: (player) => resolveGoods(findRankBand(bands, own(player).myRank)?.reward ?? ''),
  };
}

/** Ranks all competitors of the player, or all guilds; the highest score first. */
export function computeRanking(
  player: Player,
  score: (one: Player) => number,
  { across, guilds }: RankingScope = {},
): RankedPlayer[] {
  const { world, record } = player;
  if (!guilds) {
    const people = across ? competitorsInArea(player) : competitorsOnServer(world, record.serverId);
    return ranked(people, score).filter(hasScore);
  }
  return (across ? guildsInArea(player) : guildsOnServer(player))
    .map((guild) => {
      const members = ranked(membersOf(world, guild), score);
      const sum = members.reduce((all, one) => all + one.score, 0);
      return { id: guild.id, score: sum, guild: { sign: guildEntryVO(world, guild), members } };
    })
    .filter(hasScore)
    .sort((a, b) => b.score - a.score);
}

const hasScore = ({ score }: RankedPlayer): boolean => score > 0;

/** Players come before bots with the same score. */
const ranked = (people: readonly Player[], score: (one: Player) => number): RankedPlayer[] =>
  people
    .map((player) => ({ player, score: score(player) }))
    .sort((a, b) => b.score - a.score || Number(a.player.isNeighbour) - Number(b.player.isNeighbour))
    .map(({ player: { id }, score: own }) => ({ id, score: own }));

/** Guild data for a row of a ranking. */
export function guildEntryVO(world: World, guild: Guild) {
  const { id: presidentId, record } = presidentOf(world, guild);
  const { nickname: presidentName, serverId } = record;
  return { playerId: guild.id, playerName: guild.name, badgeRefId: guild.badge, serverId, presidentId, presidentName };
}

export const rankingVO = (world: World, places: readonly RankedPlayer[]): MessageBody<CmdRankDataInfo>[] =>
  places.map(({ id, score: playerScore, guild }) => {
    if (guild) return { ...guild.sign, playerScore };
    const card = publicProfile(requirePlayer(world, id));
    return Object.assign(card, { playerName: card.nickname, playerScore });
  });

/** Rank and score of the player, or of the guild that has the player as a member. Rank 0 if there is none. */
export function ownRankIn(places: readonly RankedPlayer[], { id: own }: Player): Standing {
  const at = places.findIndex(({ id, guild }) => (guild ? guild.members.some((one) => one.id === own) : id === own));
  return { myRank: at + 1, myScore: places[at]?.score ?? 0 };
}
