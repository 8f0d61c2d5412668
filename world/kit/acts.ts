import { dialogueOtherRef, dialoguePlayRef, type PlotOption } from '#features/story/plot/tables';
import { addPercent } from '#features/theatre/buildingStar/BuildingStarRules';
import { starThresholds } from '#features/wardrobe/dress/DressRules';
import { clothingStageRef } from '#features/wardrobe/dress/tables';
import type { MessageBody } from '#protocol/message';
import type { CmdClothingStageBattleInfo } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { judgePlayerOutfit } from './judge';
import { recordAction } from './recordAction';
import { loadRows } from './tables';

type Contest = Parameters<typeof judgePlayerOutfit>[2];

/** A player's progress in a theatre play. The fields have the same names as in the messages to the client. */
export interface PlayProgress {
  /** Id of the current act; 0 between acts. */
  curStage: number;
  /** Whether the player has finished the story of the current act. */
  passPlot: boolean;
  /** Ids of bonuses for the contest of the current act, which the player has gained by answers in the story. */
  buffIds: number[];
  readonly stages: { stageId: number; score: number; star: number }[];
}
export const newPlayProgress = (): PlayProgress => ({ curStage: 0, passPlot: false, buffIds: [], stages: [] });

/** Begins an act of a play. Refuses the request while another act is going on. */
export function beginAct(play: PlayProgress, stageId: number): void {
  if (play.curStage > 0) throw new Refusal('先把这一幕演完');
  Object.assign(play, { curStage: stageId, passPlot: false, buffIds: [] });
}

/** Effect of the player's answer in an act's story, by the answer's number. Applause is a bonus in the contest. */
export enum AnswerEffect {
  nothing = 0,
  gift = 1,
  applause = 2,
}

/** Finishes the story of the current act. `option` is the number of the player's answer, or 0 without an answer. */
export function finishStory(play: PlayProgress, scene: number, option: number): AnswerEffect {
  if (!(play.curStage > 0) || play.passPlot) throw new Refusal('这一幕的故事已经讲过了');
  const offered = [dialoguePlayRef, dialogueOtherRef]
    .flatMap((table) => loadRows(table).by('dialogueGroupId', scene))
    .flatMap(({ optionCountList }) => (optionCountList ?? []) as PlotOption[]);
  if (option && !offered.some(([id]) => id === option)) throw new Refusal('没有这个回答');
  play.passPlot = true;
  return option;
}

/** Judges the player's outfit in the contest of the current act. Without a star, the player can try again. */
export function performAct(
  player: Player,
  play: PlayProgress,
  clothes: readonly number[],
  contest: Contest,
  applause: number,
): { readonly info: MessageBody<CmdClothingStageBattleInfo>; readonly isDone: boolean } {
  if (!play.passPlot) throw new Refusal('故事还没有讲完');
  const info = applyApplause(judgePlayerOutfit(player, clothes, contest), contest, applause);
  const score = sumScores(info);
  const star = info.star ?? 0;
  recordAction(player, 'contest', 1, star);
  if (star > 0) endAct(play, { score, star });
  return { info, isDone: star > 0 };
}

/** Ends the current act. If the player has played this act before, only the better score is kept. */
function endAct(play: PlayProgress, { score, star }: { readonly score: number; readonly star: number }): void {
  const before = play.stages.find(({ stageId }) => stageId === play.curStage);
  if (!before) play.stages.push({ stageId: play.curStage, score, star });
  else if (score > before.score) Object.assign(before, { score, star });
  Object.assign(play, { curStage: 0, passPlot: false, buffIds: [] });
}

/** Total score of an outfit in a contest, from the contest's result. */
export const sumScores = ({ scoreInfo = [] }: MessageBody<CmdClothingStageBattleInfo>): number =>
  scoreInfo.reduce((sum, { score }) => sum + Number(score), 0);

/** Changes the jury's scores by `applause` per cent, and recalculates the stars. */
export function applyApplause(
  info: MessageBody<CmdClothingStageBattleInfo>,
  contest: Contest,
  applause: number,
): MessageBody<CmdClothingStageBattleInfo> {
  if (!applause) return info;
  const scoreInfo = (info.scoreInfo ?? []).map(({ score, ...style }) => ({
    ...style,
    score: addPercent(Number(score), applause),
  }));
  const row = typeof contest === 'number' ? loadRows(clothingStageRef).get(contest) : contest;
  const star = row ? starThresholds(row).filter((least) => sumScores({ scoreInfo }) >= least).length : info.star;
  return { ...info, scoreInfo, star };
}
