import { GlobalData } from '#data/player/GlobalData';
import { identityName } from '#data/ref/tables/PlayerRefs';
import { badgePath } from '#features/guilds/guild/GuildMainShowVO';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { wardrobeOf } from '#features/people/friend/wardrobeOf';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { BuildingStarLevelRefMgr } from '#features/theatre/buildingStar/BuildingStarRefs';
import { Language } from '#framework/Language';
import { SysLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { Wardrobe } from '#kit/cell/Outfits';
import type { Ranked } from '#kit/cell/RankRow';
import type { Leader } from '#kit/view/rankPage';
import { CmdRankType } from '#protocol/net';
import type { CommonMyRankVO, CommonRankVO } from '../CommonRankVO';
import { clothesOfPlayer } from '../clothesOf';
import { RankUtils } from '../RankUtils';

/** As far as the story is concerned, a score is the stage that was reached. */
function scoreText(type: number | undefined, score: number, brief = MathUtil.brief): string {
  const stage = type === CmdRankType.activityStage && score > 0 ? StageRefMgr.it.getStageRefById(score) : undefined;
  return stage ? `${stage.chapterRefId}-${stage.levelId}` : brief(score);
}

/** Her own in a contest always keeps its decimal, so that she sees it grow. */
export const contestScore = (type: number, score: number): string => scoreText(type, score, MathUtil.activityBrief);

const { buildingStarFinishCount, buildingStarScore, popularity } = CmdRankType;
const OF_THE_THEATRE: readonly number[] = [buildingStarFinishCount, buildingStarScore, popularity];

/** On the boards of the theatre, what counts is how popular she is. */
const titleOf = (row: CommonRankVO): string =>
  OF_THE_THEATRE.includes(row.type)
    ? (BuildingStarLevelRefMgr.it.getBuildingStarLevelRefDictRefById(row.getPopularityLevel())?.name ?? '')
    : identityName(row.getIdentityRefId());

/** A guild shows its badge, and below its name its president. */
export function asGuild(badgeRefId: number, presidentName: string): Pick<Ranked, 'guildBadge' | 'title'> {
  const guildBadge = badgePath(badgeRefId);
  if (!guildBadge) SysLog.error(`GuildBadgeRef找不到配置1：badgeRefId=${badgeRefId}`);
  return { guildBadge, title: `${Language.p52}:${presidentName}` };
}

/** Somebody on a board, or a guild. */
export const rankedOf = (row: CommonRankVO): Ranked => ({
  place: Math.max(0, row.getRank()),
  playerId: row.getPlayerId(),
  serverId: row.getServerId(),
  name: row.getNickname(),
  personality: row.getPlayerPersonality(),
  vipLevel: row.data.vipLevel,
  title: titleOf(row),
  score: scoreText(row.type, row.getValue()),
  ...(row.data.presidentName && asGuild(row.data.badgeRefId, row.data.presidentName)),
});

/** All that somebody saved to wear. Who is no player has one outfit. */
export async function wardrobeAt(playerId: number, serverId: number): Promise<Wardrobe | null> {
  if (playerId <= 0) return { outfits: [{ name: '', clothes: await clothesOfPlayer(playerId) }] };
  const card = await FriendProxy.re.sendOtherPlayerDesc(playerId, serverId);
  return card && wardrobeOf(card);
}

const countedScore = (row: CommonRankVO | CommonMyRankVO): string =>
  RankUtils.getRankShowScore(row.type, MathUtil.brief(row.getValue()), row.getRank());

/** Somebody on one of the boards that `RankSortRef` names; between servers with the name of hers. */
export const leaderOf = (row: CommonRankVO, isAcross = false): Leader => ({
  ...rankedOf(row),
  place: RankUtils.placeOn(row.type, row.getRank()),
  title: isAcross ? `${row.getServerName()} ${titleOf(row)}` : titleOf(row),
  score: countedScore(row),
  honour: row.getDesignation(),
  wardrobe: () => wardrobeAt(row.getPlayerId(), row.getServerId()),
});

/** The player herself there. */
export function ownLeader(own: CommonMyRankVO | null, isAcross = false): Ranked {
  if (!own) return ownAt(0, '');
  const row = ownAt(RankUtils.placeOn(own.type, own.getRank()), countedScore(own));
  return isAcross ? { ...row, title: `${own.getServerName()} ${row.title}` } : row;
}

/** The player herself, also while the board doesn't know her. */
export const ownRanked = (own: CommonMyRankVO | null): Ranked =>
  ownAt(own?.getRank() ?? 0, scoreText(own?.type, own?.getValue() ?? 0));

/** The player herself on the board of a contest. */
export const contestant = (own: CommonMyRankVO | null, type: number): Ranked =>
  ownAt(own?.getRank() ?? 0, contestScore(type, own?.getValue() ?? 0));

export const ownAt = (place: number, score: string | number | bigint): Ranked => ({
  place: Math.max(0, place),
  name: GlobalData.player.nickname,
  personality: GlobalData.player.vo.playerPersonality,
  vipLevel: GlobalData.player.vipLevel,
  title: place > 0 ? identityName(GlobalData.player.identityRefId) : Language.p185,
  score: typeof score === 'string' ? score : longToNumber(score),
});
