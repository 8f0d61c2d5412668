import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { Ranked } from '#kit/cell/RankRow';
import { CmdRankType } from '#protocol/net';
import { StageRefMgr } from '../../mainline/MainlineRefs';
import type { CommonMyRankVO, CommonRankVO } from '../CommonRankVO';

/** As far as the story is concerned, a score is the stage that was reached. */
export function scoreText(type: number | undefined, score: number): string {
  const stage = type === CmdRankType.activityStage && score > 0 ? StageRefMgr.it.getStageRefById(score) : undefined;
  return stage ? `${stage.chapterRefId}-${stage.levelId}` : MathUtil.brief(score);
}

const identityName = (id: number): string => PlayerIdentityRefMgr.it.getPlayerIdentityRefById(id)?.name ?? '';

/** Somebody on a board; of a guild, its president stands below its name, and her card behind its head. */
export const rankedOf = (row: CommonRankVO, type?: number): Ranked => ({
  place: Math.max(0, row.getRank()),
  playerId: row.data.presidentId || row.getPlayerId(),
  serverId: row.getServerId(),
  name: row.getNickname(),
  personality: row.getPlayerPersonality(),
  title: row.data.presidentName ? `${Language.p52}:${row.data.presidentName}` : identityName(row.getIdentityRefId()),
  score: scoreText(type ?? row.type, row.getValue()),
});

/** The player herself, also while the board doesn't know her. */
export const ownRanked = (own: CommonMyRankVO | null, type?: number): Ranked =>
  ownAt(own?.getRank() ?? 0, scoreText(type ?? own?.type, own?.getValue() ?? 0));

export const ownAt = (place: number, score: string | number | bigint): Ranked => ({
  place: Math.max(0, place),
  name: GlobalData.player.nickname,
  personality: GlobalData.player.vo.playerPersonality,
  title: place > 0 ? identityName(GlobalData.player.identityRefId) : Language.p185,
  score: typeof score === 'string' ? score : longToNumber(score),
});
