import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { clothesOf } from '#features/contests/rank/clothesOf';
import { serverName } from '#features/contests/rank/serverName';
import { createOwnEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { GuildMainShowVO } from '#features/guilds/guild/GuildMainShowVO';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { RankEntry } from '#kit/cell/RankRow';
import type { RankingRow, RankingData as Shown } from '#kit/view/bindRankPage';
import type { BoardKind, ContestBoard, KfContest } from '../contest';
import type { ServerStanding } from '../KfContestRules';

const SERVER = 'ui/kit/icon/home.png';

/** Converts a player or guild in a contest's ranking to a list row. The row's subtitle contains the server's name. */
export function contestRankRow(row: CommonRankVO): RankingRow {
  const ranked = rankEntryOf(row);
  const president = ranked.guildBadge === undefined ? '' : ranked.title;
  return {
    ...ranked,
    title: [serverName(row.getServerId()), president].filter(Boolean).join(' '),
    honour: row.getDesignation(),
    clothes: () => clothesOf(row),
  };
}

/** Ranking row of a server, with an icon instead of an avatar. */
export const serverRankRow = (place: number, serverId: number, score: number | string): RankEntry => ({
  place,
  serverId,
  name: serverName(serverId),
  personality: [],
  guildBadge: SERVER,
  score,
});

/** Ranking row of a server, with the name and outfit of its best player. */
export function serverLeaderRow(
  { rank, serverId, value }: ServerStanding,
  people: Pick<ContestBoard, 'rows'>,
): RankingRow {
  const best = people.rows.find((row) => row instanceof CommonRankVO && row.getServerId() === serverId);
  return {
    ...serverRankRow(rank, serverId, value),
    ...(best instanceof CommonRankVO && { title: best.getNickname(), clothes: () => clothesOf(best) }),
  };
}

/** Converts a contest's ranking to list rows. `own` is the row of the player, or of the player's server or guild. */
export function formatContestBoard(contest: KfContest, kind: BoardKind): Shown & { readonly own: RankingRow } {
  const { boards, faces } = contest;
  const { best, of, place, rows: all, score } = boards[kind];
  const rows = all.map((row) => (row instanceof CommonRankVO ? contestRankRow(row) : serverLeaderRow(row, boards[1])));
  const standing = of === 'people' ? undefined : rows[place - 1];
  // If the player's server has no rank, show the player's own row from the ranking of players instead.
  if (of === 'servers' && !standing) return { rows, own: formatContestBoard(contest, 1).own };
  // Keep the decimal of large scores ("1234.5万"), so that small gains are visible.
  const shown = MathUtil.activityBrief(score);
  const own = standing
    ? { ...standing, score: shown }
    : of === 'guilds'
      ? ownGuild(place, shown)
      : createOwnEntry(place, shown);
  if (best === undefined || !faces[0]?.showHistory) return { rows, own };
  return { rows, own: { ...own, title: `${Language.p173}:${MathUtil.brief(best)}` } };
}

/** Row of the player's guild. Used if the guild is unranked, or ranks below the last listed row. */
function ownGuild(place: number, score: string): RankingRow {
  const guild = GuildMainShowVO.now();
  const [name, guildBadge] = [guild?.getName() ?? Language.p176, guild?.getBadgeSkin() ?? ''];
  return { place, name, personality: [], guildBadge, title: place > 0 ? '' : Language.p185, score };
}
