import { findRankBand } from '#features/contests/rankContest/ContestRules';
import type { MessageBody } from '#protocol/message';
import type { CmdMyRankDataInfo, CmdRankDataInfo, CmdRankType } from '#protocol/net';
import type { Player } from '../Player';
import type { World } from '../world';
import { type Goods, resolveGoods } from './goods';
import { type Guild, guildsInArea, guildsOnServer, membersOf, presidentOf } from './guilds';
import { competitorsInArea, competitorsOnServer, publicProfile, requirePlayer } from './people';

/** Reward for a range of ranks: `rank` is "4_10" for the ranks 4 to 10. */
export interface RewardBand {
  readonly rank: string;
  readonly reward: string;
  /** Reward for the other members of a guild, if only the president gets `reward`. */
  readonly others?: string;
}

/** Participants of a ranking. By default, these are the players and bots of one server. */
export interface RankingScope {
  /** Ranks across servers: compares the players or guilds of all servers in the area. */
  readonly across?: boolean;
  /** Ranks guilds instead of players, by the total score of their members. */
  readonly guilds?: boolean;
}

/** Entry of a player or guild in a ranking. Plain data, so that final rankings can be saved. */
export interface RankingEntry {
  readonly id: number;
  readonly score: number;
  /** Only for guilds: data about the guild, and the scores of its members at the time of the ranking, highest first. */
  readonly guild?: { readonly sign: ReturnType<typeof guildEntryVO>; readonly members: readonly RankingEntry[] };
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

/** Rankings by type, mostly within one server. See `areaRankingBoards` for cross-server rankings. */
export const rankingBoards = new Map<CmdRankType, RankingBoard>();
/** Cross-server rankings by type: each covers all servers of an area. */
export const areaRankingBoards = new Map<CmdRankType, RankingBoard>();

/** Registers a ranking for each server and a cross-server ranking. `score` must return a score for bots, too. */
export function defineRankingBoard(
  type: CmdRankType,
  score: (player: Player) => number,
  bands: readonly RewardBand[] = [],
): RankingBoard {
  if (rankingBoards.has(type)) throw new Error(`the ranking of type ${type} is already defined`);
  const board = createRankingBoard(score, bands);
  rankingBoards.set(type, board);
  areaRankingBoards.set(type, createRankingBoard(score, bands, { across: true }));
  return board;
}

/** Creates a ranking without registering it in `rankingBoards`, for features with their own ranking view. */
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

/** Ranks the player and all competitors, or their guilds, by score. Leaves out entries without a score. */
export function computeRanking(
  player: Player,
  score: (one: Player) => number,
  { across, guilds }: RankingScope = {},
): RankingEntry[] {
  const { world, record } = player;
  if (!guilds) {
    const people = across ? competitorsInArea(player) : competitorsOnServer(world, record.serverId);
    return sortByScore(people, score).filter(hasScore);
  }
  return (across ? guildsInArea(player) : guildsOnServer(player))
    .map((guild) => {
      const members = sortByScore(membersOf(world, guild), score);
      const sum = members.reduce((all, one) => all + one.score, 0);
      return { id: guild.id, score: sum, guild: { sign: guildEntryVO(world, guild), members } };
    })
    .filter(hasScore)
    .sort((a, b) => b.score - a.score);
}

const hasScore = ({ score }: RankingEntry): boolean => score > 0;

/** Sorts players and bots by score, highest first. If scores are equal, players come before bots. */
const sortByScore = (people: readonly Player[], score: (one: Player) => number): RankingEntry[] =>
  people
    .map((player) => ({ player, score: score(player) }))
    .sort((a, b) => b.score - a.score || Number(a.player.isNeighbour) - Number(b.player.isNeighbour))
    .map(({ player: { id }, score: own }) => ({ id, score: own }));

/** Data about a guild for an entry in a ranking. */
export function guildEntryVO(world: World, guild: Guild) {
  const { id: presidentId, record } = presidentOf(world, guild);
  const { nickname: presidentName, serverId } = record;
  return { playerId: guild.id, playerName: guild.name, badgeRefId: guild.badge, serverId, presidentId, presidentName };
}

/** Converts ranking entries to message data, with the public profile of each player or guild. */
export const rankingVO = (world: World, places: readonly RankingEntry[]): MessageBody<CmdRankDataInfo>[] =>
  places.map(({ id, score: playerScore, guild }) => {
    if (guild) return { ...guild.sign, playerScore };
    const card = publicProfile(requirePlayer(world, id));
    return Object.assign(card, { playerName: card.nickname, playerScore });
  });

/** Rank and score of the player, or of the player's guild in a guild ranking. Rank 0 means "not ranked". */
export function ownRankIn(places: readonly RankingEntry[], { id: own }: Player): Standing {
  const at = places.findIndex(({ id, guild }) => (guild ? guild.members.some((one) => one.id === own) : id === own));
  return { myRank: at + 1, myScore: places[at]?.score ?? 0 };
}
