import type { MessageBody } from '#protocol/message';
import type { CmdInvestGuildRankVO, CmdInvestRankVO } from '#protocol/net';
import { guildOf, membersOf, presidentOf } from '#world/kit/guilds';
import { requirePlayer } from '#world/kit/people';
import { computeRanking, type RankingEntry } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import { investPlayerVO } from './messages';
import { guildScore, strongholdsOf } from './strongholds';
import { fighterOf, type GuildRankEntry, guildsAtWar, serverOfGuild, warOf } from './war';

const UNRANKED = -1;

/** Ranks players by this week's score. If scores are equal, the player who reached the score first ranks higher. */
export function playerRanking(player: Player): RankingEntry[] {
  const since = ({ id }: RankingEntry): number => fighterOf(requirePlayer(player.world, id)).scoredAt;
  return computeRanking(player, (one) => fighterOf(one).score, { across: true }).sort(
    (a, b) => b.score - a.score || since(a) - since(b),
  );
}

/** Ranks the guilds by this week's score. If scores are equal, the guild that reached the score first ranks higher. */
export function guildRanking(player: Player): GuildRankEntry[] {
  const { world } = player;
  return guildsAtWar(player)
    .map((guild) => ({ guild, score: guildScore(world, guild), since: strongholdsOf(world, guild).scoredAt }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || a.since - b.since)
    .map(({ guild, score }) => ({
      id: guild.id,
      score,
      name: guild.name,
      badge: guild.badge,
      server: serverOfGuild(world, guild),
      leader: presidentOf(world, guild).id,
      members: membersOf(world, guild).map(({ id }) => id),
    }));
}

/**
 * Returns the rows from the first rank to the end of page `index`, because clients replace their whole list with each
 * response. If `size` is 0 or less, returns all rows.
 */
const upTo = <T>(places: readonly T[], index: number, size: number): readonly T[] =>
  size > 0 ? places.slice(0, Math.max(1, index) * size) : places;

interface Page {
  readonly index: number;
  readonly pageSize: number;
}

const placeIn = (at: number): number => (at < 0 ? UNRANKED : at + 1);

/** Response data with the first pages of a ranking, and the player's own row. Its rank is -1 if unranked. */
export function playerRankPage(player: Player, places: readonly RankingEntry[], { index, pageSize }: Page) {
  const row = ({ id, score }: RankingEntry, rank: number): MessageBody<CmdInvestRankVO> => ({
    rank,
    score,
    playerInfo: investPlayerVO(player, requirePlayer(player.world, id)),
  });
  const at = places.findIndex(({ id }) => id === player.id);
  return {
    playerInfo: upTo(places, index, pageSize).map((place, i) => row(place, i + 1)),
    myInfo: row(places[at] ?? { id: player.id, score: 0 }, placeIn(at)),
  };
}

/**
 * Response with a guild ranking and the row of the player's guild. For last week's ranking, this is the guild in which
 * the player was at the end of that week.
 */
export function guildRankPage(player: Player, places: readonly GuildRankEntry[], { index, pageSize }: Page) {
  const { world } = player;
  const row = (
    { id, score, name, badge, server, leader }: GuildRankEntry,
    rank: number,
  ): MessageBody<CmdInvestGuildRankVO> => {
    const leaderInfo = investPlayerVO(player, requirePlayer(world, leader));
    return {
      rank,
      score,
      guildInfo: { guildId: id, guildName: name, serverId: server, badgeRefId: badge, leaderInfo },
    };
  };
  const at = places.findIndex(({ members }) => members.includes(player.id));
  const guild = guildOf(player);
  const { serverId } = player.record;
  const unranked = guild && { guildId: guild.id, guildName: guild.name, badgeRefId: guild.badge, serverId };
  return {
    guildInfo: upTo(places, index, pageSize).map((place, i) => row(place, i + 1)),
    ...(places[at]
      ? { myInfo: row(places[at], at + 1) }
      : unranked && { myInfo: { rank: UNRANKED, score: 0, guildInfo: unranked } }),
  };
}

/** Ranks of the player and the player's guild in last week's war; 0 if unranked. */
export function lastWarRanks(player: Player): { readonly player: number; readonly guild: number } {
  const { players = [], guilds = [] } = warOf(player).result ?? {};
  return {
    player: players.findIndex(({ id }) => id === player.id) + 1,
    guild: guilds.findIndex(({ members }) => members.includes(player.id)) + 1,
  };
}
