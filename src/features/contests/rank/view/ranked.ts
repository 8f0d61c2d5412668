import { GlobalData } from '#data/player/GlobalData';
import { identityName } from '#data/ref/tables/PlayerRefs';
import { guildEmblemPath } from '#features/guilds/guild/GuildMainShowVO';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { savedOutfitsOf } from '#features/people/friend/savedOutfitsOf';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { BuildingStarLevelRefMgr } from '#features/theatre/buildingStar/BuildingStarRefs';
import { Language } from '#framework/Language';
import { SysLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { SavedOutfits } from '#kit/cell/Outfits';
import type { RankEntry } from '#kit/cell/RankRow';
import type { RankingRow } from '#kit/view/bindRankPage';
import { CmdRankType } from '#protocol/net';
import type { CommonMyRankVO, CommonRankVO } from '../CommonRankVO';
import { loadPlayerClothes } from '../clothesOf';
import { RankUtils } from '../RankUtils';

/** Formats a score. The ranking of story progress has level ids as scores, which are shown as "chapter-level". */
function scoreText(type: number | undefined, score: number, brief = MathUtil.brief): string {
  const stage = type === CmdRankType.activityStage && score > 0 ? StageRefMgr.it.getStageRefById(score) : undefined;
  return stage ? `${stage.chapterRefId}-${stage.levelId}` : brief(score);
}

/**
 * Formats the player's own score in a contest. Keeps the decimal after four digits ("1234.5万"), so that small gains are
 * visible.
 */
export const formatContestScore = (type: number, score: number): string =>
  scoreText(type, score, MathUtil.activityBrief);

const { buildingStarFinishCount, buildingStarScore, popularity } = CmdRankType;
const THEATRE_RANKINGS: readonly number[] = [buildingStarFinishCount, buildingStarScore, popularity];

/**
 * Subtitle of a ranking row: the player's popularity level in rankings of the theatre, otherwise the player's identity
 * (social rank).
 */
const titleOf = (row: CommonRankVO): string =>
  THEATRE_RANKINGS.includes(row.type)
    ? (BuildingStarLevelRefMgr.it.getBuildingStarLevelRefDictRefById(row.getPopularityLevel())?.name ?? '')
    : identityName(row.getIdentityRefId());

/** Fields that a guild's ranking row has in addition: the guild's badge, and its president's name. */
export function guildRowFields(badgeRefId: number, presidentName: string): Pick<RankEntry, 'guildBadge' | 'title'> {
  const guildBadge = guildEmblemPath(badgeRefId);
  if (!guildBadge) SysLog.error(`GuildBadgeRef找不到配置1：badgeRefId=${badgeRefId}`);
  return { guildBadge, title: `${Language.p52}:${presidentName}` };
}

/** Converts a ranked player or guild to a list row. */
export const rankEntryOf = (row: CommonRankVO): RankEntry => ({
  place: Math.max(0, row.getRank()),
  playerId: row.getPlayerId(),
  serverId: row.getServerId(),
  name: row.getNickname(),
  personality: row.getPlayerPersonality(),
  vipLevel: row.data.vipLevel,
  title: titleOf(row),
  score: scoreText(row.type, row.getValue()),
  ...(row.data.presidentName && guildRowFields(row.data.badgeRefId, row.data.presidentName)),
});

/** Requests the saved outfits of a player. Generated opponents (ids below 1) have a single outfit. */
export async function fetchOutfits(playerId: number, serverId: number): Promise<SavedOutfits | null> {
  if (playerId <= 0) return { outfits: [{ name: '', clothes: await loadPlayerClothes(playerId) }] };
  const card = await FriendProxy.re.sendOtherPlayerDesc(playerId, serverId);
  return card && savedOutfitsOf(card);
}

const labelledScore = (row: CommonRankVO | CommonMyRankVO): string =>
  RankUtils.getRankShowScore(row.type, MathUtil.brief(row.getValue()), row.getRank());

/** Converts a ranked player to a list row with a labelled score ("衣裳 12"). `isAcross` adds the server's name. */
export const labelledRankRow = (row: CommonRankVO, isAcross = false): RankingRow => ({
  ...rankEntryOf(row),
  place: RankUtils.placeOn(row.type, row.getRank()),
  title: isAcross ? `${row.getServerName()} ${titleOf(row)}` : titleOf(row),
  score: labelledScore(row),
  honour: row.getDesignation(),
  wardrobe: () => fetchOutfits(row.getPlayerId(), row.getServerId()),
});

/** Creates the player's own ranking row, with a labelled score such as "衣裳 12". Unranked if `own` is null. */
export function ownLabelledRankRow(own: CommonMyRankVO | null, isAcross = false): RankEntry {
  if (!own) return createOwnEntry(0, '');
  const row = createOwnEntry(RankUtils.placeOn(own.type, own.getRank()), labelledScore(own));
  return isAcross ? { ...row, title: `${own.getServerName()} ${row.title}` } : row;
}

/** Creates the player's own row for a ranking. Unranked if `own` is null. */
export const ownRankEntry = (own: CommonMyRankVO | null): RankEntry =>
  createOwnEntry(own?.getRank() ?? 0, scoreText(own?.type, own?.getValue() ?? 0));

/** Creates the player's own row for a contest, with the score from `formatContestScore`. */
export const ownContestEntry = (own: CommonMyRankVO | null, type: number): RankEntry =>
  createOwnEntry(own?.getRank() ?? 0, formatContestScore(type, own?.getValue() ?? 0));

/** Creates the player's own row in a ranking from a rank and a score. Rank 0 or less means unranked. */
export const createOwnEntry = (place: number, score: string | number | bigint): RankEntry => ({
  place: Math.max(0, place),
  name: GlobalData.player.nickname,
  personality: GlobalData.player.vo.playerPersonality,
  vipLevel: GlobalData.player.vipLevel,
  title: place > 0 ? identityName(GlobalData.player.identityRefId) : Language.p185,
  score: typeof score === 'string' ? score : longToNumber(score),
});
