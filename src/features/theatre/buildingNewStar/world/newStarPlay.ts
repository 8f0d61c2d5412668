import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingStarNewPlayBattleRspMsg, CmdBuildingStarNewPlayVO } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { AnswerEffect, beginAct, finishStory, performAct } from '#world/kit/acts';
import { grant, resolveGoods } from '#world/kit/goods';
import { buildingStarNewPlayBuffRef } from '../tables';
import { findActs, findContest, seasonScript } from './newStarLineUp';
import {
  claimableScoreRewards,
  currentSeasonNumber,
  currentWeek,
  isPlayOpen,
  type NewStarRound,
  newStar,
  ownStanding,
  roleDifficulty,
} from './newStarWeek';

/** Difficulty of the theatre role that the player won in the auditions; 0 if there is none or the play isn't open. */
function wonRoleDifficulty(run: NewStarRound): number {
  if (!isPlayOpen(run)) return 0;
  const { heat, place } = ownStanding(run);
  return roleDifficulty(place, heat);
}

function playVO(run: NewStarRound): MessageBody<CmdBuildingStarNewPlayVO> {
  const { isOver: end, taken: rewardIds, stages, ...play } = currentWeek(run).play;
  return { ...play, end, rewardIds, stages: stages.map((stage) => ({ ...stage })), difficulty: wonRoleDifficulty(run) };
}

function requireAct(run: NewStarRound, stageId: number) {
  if (!isPlayOpen(run)) throw new Refusal('这出戏已经落幕了');
  const difficulty = wonRoleDifficulty(run);
  if (!difficulty) throw new Refusal('赢得角色才能登台');
  const stage = findActs(run, seasonScript(run, currentSeasonNumber(run)).scriptId, difficulty).find(
    (one) => one.stageId === stageId,
  );
  if (!stage) throw new Refusal('这一幕还没有开始');
  return stage;
}

function startAct(run: NewStarRound, stageId: number): void {
  const { play } = currentWeek(run);
  const { clothingStageRefId } = requireAct(run, stageId);
  if (stageId > play.stages.length + 1) throw new Refusal('先把前一幕演完');
  if (play.isOver && !clothingStageRefId) throw new Refusal('这出戏已经谢幕了');
  // Discard an unfinished act. Otherwise, `beginAct` would refuse to start another act.
  play.curStage = 0;
  beginAct(play, stageId);
}

/**
 * Finishes the story of an act. If the player has chosen an answer, the act's contest gets a score bonus. The last act
 * has no contest, so the play ends with its story.
 */
function finishActStory(run: NewStarRound, option: number): void {
  const { play } = currentWeek(run);
  const { clothingStageRefId, plotId, refId } = requireAct(run, play.curStage);
  if (finishStory(play, plotId, option) !== AnswerEffect.nothing) play.buffIds = [refId];
  if (!clothingStageRefId) Object.assign(play, { isOver: true, curStage: 0, passPlot: false, buffIds: [] });
}

function playContest(run: NewStarRound, clothes: readonly number[]): MessageBody<CmdBuildingStarNewPlayBattleRspMsg> {
  const { play } = currentWeek(run);
  const { clothingStageRefId: clothesStageRefId } = requireAct(run, play.curStage);
  const buffs = run.rows(buildingStarNewPlayBuffRef).filter(({ refId }) => play.buffIds.includes(refId));
  const applause = buffs.reduce((sum, { effect }) => sum + effect, 0);
  const { info } = performAct(run.player, play, clothes, findContest(run, clothesStageRefId), applause);
  return { play: playVO(run), clothesStageRefId, info };
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingStarNewPlayInfo]: (player) => {
    const [run] = newStar.runs(player);
    return { play: run ? playVO(run) : {} };
  },
  [CmdCode.BuildingStarNewPlayStart]: newStar.play((_, { stageId }, run) => {
    startAct(run, stageId);
    return { play: playVO(run) };
  }),
  [CmdCode.BuildingStarNewPlayProcess]: newStar.play((_, { chooseId }, run) => {
    finishActStory(run, chooseId);
    return { play: playVO(run) };
  }),
  [CmdCode.BuildingStarNewPlayBattle]: newStar.play((_, { clothingRefId }, run) => playContest(run, clothingRefId)),
  [CmdCode.BuildingStarNewPlayScoreReward]: newStar.play((player, { rewardId }, run) => {
    const week = currentWeek(run);
    const row = claimableScoreRewards(week).find(({ refId }) => refId === rewardId);
    if (!isPlayOpen(run) || !row) throw new Refusal('这份奖励现在不能领');
    week.play.taken.push(rewardId);
    return { play: playVO(run), reward: grant(player, resolveGoods(row.reward)) };
  }),
};
