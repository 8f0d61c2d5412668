import type { RowOf } from '#data/ref/table';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdBuildingStarNewPlayVO, CmdBuildingStarStageInfo } from '#protocol/net';
import type { BuildingNewStarMainVO, NewStarStage } from './BuildingNewStarMainVO';
import { BuildingStarNewPlayStageRewardRefMgr } from './BuildingStarNewRefs';
import type { buildingStarNewPlayStageRewardRef } from './tables';

export type ScoreReward = RowOf<typeof buildingStarNewPlayStageRewardRef>;

/** The play of the week, as far as she is in it. */
export class BuildingStarNewPlayVO {
  /** 0: between two stages. */
  curStage = 0;
  /** She has heard the story of the one that she is in. */
  passPlot = false;
  buffIds: readonly number[] = [];
  stages: readonly CmdBuildingStarStageInfo[] = [];
  /** The role that she won; 0: none. */
  difficulty = 0;
  /** What she has been given for her total. */
  rewardIds: readonly number[] = [];
  end = false;

  constructor(private readonly week: BuildingNewStarMainVO) {}

  setData(play: CmdBuildingStarNewPlayVO | null): this {
    if (!play) return this;
    const { buffIds, curStage, difficulty, end, passPlot, rewardIds, stages } = play;
    return Object.assign(this, { buffIds, curStage, difficulty, end, passPlot, rewardIds, stages });
  }

  getCurPlayList(): NewStarStage[] {
    const style = this.week.getCurBuildingStarNewStyleRef();
    if (!style || this.difficulty <= 0) return [];
    const stages = this.week.buildingStarNewPlayRefs(`${style.scriptId}_${this.difficulty}`);
    return stages.sort((a, b) => a.stageId - b.stageId);
  }

  /** The one to play next; after all of them, the last. */
  getLatestRef(): NewStarStage | undefined {
    const all = this.getCurPlayList();
    const next = Math.min(this.stages.length + 1, all.length);
    return all.find(({ stageId }) => stageId === next);
  }

  getStage = (stageId: number): CmdBuildingStarStageInfo | undefined =>
    this.stages.find((stage) => stage.stageId === stageId);

  getTotalScore = (): number => this.stages.reduce((sum, { score }) => sum + longToNumber(score), 0);
  getTotalStar = (): number => this.stages.reduce((sum, { star }) => sum + star, 0);

  isAlready = (rewardId: number): boolean => this.rewardIds.includes(rewardId);

  /** What she can claim, or else works towards; once she has them all, the last one. */
  getPlayStageRewardRefByScore(): ScoreReward | undefined {
    const all = BuildingStarNewPlayStageRewardRefMgr.it.getRefs();
    return all.find(({ refId }) => !this.isAlready(refId)) ?? all.at(-1);
  }
}
