import type { RowOf } from '#data/ref/table';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdBuildingStarNewPlayVO, CmdBuildingStarStageInfo } from '#protocol/net';
import type { BuildingNewStarMainVO, NewStarAct } from './BuildingNewStarMainVO';
import { BuildingStarNewPlayStageRewardRefMgr } from './BuildingStarNewRefs';
import type { buildingStarNewPlayStageRewardRef } from './tables';

export type PlayScoreReward = RowOf<typeof buildingStarNewPlayStageRewardRef>;

/** The player's progress in this week's play. */
export class BuildingStarNewPlayVO {
  /** Id of the current act; 0 between acts. */
  curStage = 0;
  /** Whether the story of the current act is finished. */
  passPlot = false;
  buffIds: readonly number[] = [];
  stages: readonly CmdBuildingStarStageInfo[] = [];
  /** Role that the player won in the auditions: 1 is the lead, 4 the smallest role, 0 means no role. */
  difficulty = 0;
  /** Ids of the claimed rewards. Each reward requires a certain total score in the play. */
  rewardIds: readonly number[] = [];
  end = false;

  constructor(private readonly week: BuildingNewStarMainVO) {}

  setData(play: CmdBuildingStarNewPlayVO | null): this {
    if (!play) return this;
    const { buffIds, curStage, difficulty, end, passPlot, rewardIds, stages } = play;
    return Object.assign(this, { buffIds, curStage, difficulty, end, passPlot, rewardIds, stages });
  }

  getCurPlayList(): NewStarAct[] {
    const style = this.week.getCurBuildingStarNewStyleRef();
    if (!style || this.difficulty <= 0) return [];
    const stages = this.week.buildingStarNewPlayRefs(`${style.scriptId}_${this.difficulty}`);
    return stages.sort((a, b) => a.stageId - b.stageId);
  }

  /** Returns the act that the player can play next, or the last act if all acts are played. */
  getLatestRef(): NewStarAct | undefined {
    const all = this.getCurPlayList();
    const next = Math.min(this.stages.length + 1, all.length);
    return all.find(({ stageId }) => stageId === next);
  }

  getStage = (stageId: number): CmdBuildingStarStageInfo | undefined =>
    this.stages.find((stage) => stage.stageId === stageId);

  getTotalScore = (): number => this.stages.reduce((sum, { score }) => sum + longToNumber(score), 0);
  getTotalStar = (): number => this.stages.reduce((sum, { star }) => sum + star, 0);

  isAlready = (rewardId: number): boolean => this.rewardIds.includes(rewardId);

  /** Next unclaimed reward for the total score, even if not reached yet; the last reward if all are claimed. */
  getPlayStageRewardRefByScore(): PlayScoreReward | undefined {
    const all = BuildingStarNewPlayStageRewardRefMgr.it.getRefs();
    return all.find(({ refId }) => !this.isAlready(refId)) ?? all.at(-1);
  }
}
