import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { clothesOf } from '#features/contests/rank/clothesOf';
import { serverName } from '#features/contests/rank/serverName';
import { ownAt, rankedOf } from '#features/contests/rank/view/ranked';
import { GuildMainShowVO } from '#features/guilds/guild/GuildMainShowVO';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { Ranked } from '#kit/cell/RankRow';
import type { Leader, Board as Shown } from '#kit/view/rankPage';
import type { Board, Contest, Kind } from '../contest';
import type { ServerStanding } from '../KfContestRules';

const SERVER = 'ui/kit/icon/home.png';

/** Somebody on a board between servers, or a guild: people want to know where she is from. */
export function leaderOf(row: CommonRankVO): Leader {
  const ranked = rankedOf(row);
  const president = ranked.guildBadge === undefined ? '' : ranked.title;
  return {
    ...ranked,
    title: [serverName(row.getServerId()), president].filter(Boolean).join(' '),
    honour: row.getDesignation(),
    clothes: () => clothesOf(row),
  };
}

/** Servers have no head but a sign. */
export const signOf = (place: number, serverId: number, score: number | string): Ranked => ({
  place,
  serverId,
  name: serverName(serverId),
  personality: [],
  guildBadge: SERVER,
  score,
});

/** A server is shown by the best of its people. */
export function serverOf({ rank, serverId, value }: ServerStanding, people: Pick<Board, 'rows'>): Leader {
  const best = people.rows.find((row) => row instanceof CommonRankVO && row.getServerId() === serverId);
  return {
    ...signOf(rank, serverId, value),
    ...(best instanceof CommonRankVO && { title: best.getNickname(), clothes: () => clothesOf(best) }),
  };
}

/** A board as it is drawn, with her own row. */
export function boardOf(contest: Contest, kind: Kind): Shown & { readonly own: Leader } {
  const { boards, faces } = contest;
  const { best, of, place, rows: all, score } = boards[kind];
  const rows = all.map((row) => (row instanceof CommonRankVO ? leaderOf(row) : serverOf(row, boards[1])));
  const standing = of === 'people' ? undefined : rows[place - 1];
  // Without a place of her server she still sees her own.
  if (of === 'servers' && !standing) return { rows, own: boardOf(contest, 1).own };
  // Always with its decimal, so that she sees it grow.
  const shown = MathUtil.activityBrief(score);
  const own = standing ? { ...standing, score: shown } : of === 'guilds' ? ownGuild(place, shown) : ownAt(place, shown);
  if (best === undefined || !faces[0]?.showHistory) return { rows, own };
  return { rows, own: { ...own, title: `${Language.p173}:${MathUtil.brief(best)}` } };
}

/** Hers, while it has no place, or one beyond the end of the board. */
function ownGuild(place: number, score: string): Leader {
  const guild = GuildMainShowVO.now();
  const [name, guildBadge] = [guild?.getName() ?? Language.p176, guild?.getBadgeSkin() ?? ''];
  return { place, name, personality: [], guildBadge, title: place > 0 ? '' : Language.p185, score };
}
