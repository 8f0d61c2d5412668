import { Keyed } from '#framework/util/Keyed';
import { longToNumber } from '#framework/util/longToNumber';
import type {
  CmdBuildingStarAuditionInfo,
  CmdBuildingStarAuditionPlayInfo,
  CmdBuildingStarAuditionRecord,
  CmdBuildingStarCastInfoRspMsg,
  CmdBuildingStarCastVO,
  CmdBuildingStarStageInfo,
} from '#protocol/net';
import { inPairs } from './BuildingStarRules';

/** Her auditions, and the plays that she was or is cast for. */
export class BuildingStarAuditionVO {
  castInfos: readonly CmdBuildingStarCastVO[] = [];
  /** The audition that brought the contract she is under; 0: none. */
  nowSignAuditionId = 0;
  private audition: CmdBuildingStarAuditionInfo | null = null;
  private readonly plays = new Keyed<CmdBuildingStarAuditionPlayInfo>(({ difficultyRefId }) => difficultyRefId);

  /** Of the audition that was last asked for. */
  getBuildingStarAuditionInfo(): CmdBuildingStarAuditionInfo | null {
    return this.audition;
  }

  setBuildingStarInfo(audition: CmdBuildingStarAuditionInfo): void {
    this.audition = audition;
    this.plays.patch(audition.playInfo);
  }

  getCmdBuildingStarPlayInfo(difficultyRefId: number): CmdBuildingStarAuditionPlayInfo | undefined {
    return this.plays.get(difficultyRefId);
  }

  getLastRecord(): CmdBuildingStarAuditionRecord | null {
    return this.audition?.lastRecord ?? null;
  }

  /** Its roles, for a list with two in a line. */
  getBuildingStarConfigCmdRefs(): string[] {
    const roles = this.audition?.playInfo.map(({ difficultyRefId }) => difficultyRefId) ?? [];
    return inPairs(roles.sort((a, b) => a - b));
  }

  // Contracts

  setNowSignAuditionId(id: number): void {
    this.nowSignAuditionId = id;
  }

  setBuildingStarCastInfo({ castInfos, nowSignAuditionId }: CmdBuildingStarCastInfoRspMsg): void {
    this.castInfos = castInfos;
    this.setNowSignAuditionId(nowSignAuditionId);
  }

  /** It takes the place of all that is known of the same audition. */
  setBuildingStarCastSign(cast: CmdBuildingStarCastVO | null): void {
    if (cast) this.castInfos = [...this.castInfos.filter(({ auditionId }) => auditionId !== cast.auditionId), cast];
  }

  getBuildingStarCastInfo(auditionId: number, difficultyRefId: number): CmdBuildingStarCastVO | undefined {
    return this.castInfos.find((cast) => cast.auditionId === auditionId && cast.difficultyRefId === difficultyRefId);
  }

  /** The play that she signed for, unless she left it. */
  getBuildingStarCastAuditionInfo(auditionId: number): CmdBuildingStarCastVO | undefined {
    return this.castInfos.find((cast) => cast.auditionId === auditionId && cast.isSign && !cast.isGiveUp);
  }

  isBuildingStarCastInfoSign(auditionId: number): boolean {
    return this.getBuildingStarCastAuditionInfo(auditionId) !== undefined;
  }

  /** An act that she has played. */
  getStage(auditionId: number, stageId: number): CmdBuildingStarStageInfo | undefined {
    return this.getBuildingStarCastAuditionInfo(auditionId)?.stages.find((stage) => stage.stageId === stageId);
  }

  /** What all her acts were worth. */
  getTotalStage(auditionId: number): number | undefined {
    const cast = this.getBuildingStarCastAuditionInfo(auditionId);
    return cast?.stages.reduce((sum, { score }) => sum + longToNumber(score), 0);
  }
}
