import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import type {
  CmdBuildingStarAuditionInfo,
  CmdBuildingStarAuditionPlayInfo,
  CmdBuildingStarAuditionRecord,
  CmdBuildingStarCastInfoRspMsg,
  CmdBuildingStarCastVO,
  CmdBuildingStarStageInfo,
} from '#protocol/net';
import { joinPairs } from './BuildingStarRules';

/** Client state of the theatre troupe's auditions, and of the roles that were offered to the player. */
export class BuildingStarAuditionVO {
  castInfos: readonly CmdBuildingStarCastVO[] = [];
  /** Id of the audition that led to the player's current contract; 0 = no contract. */
  nowSignAuditionId = 0;
  private audition: CmdBuildingStarAuditionInfo | null = null;
  private readonly plays = new KeyedList<CmdBuildingStarAuditionPlayInfo>(({ difficultyRefId }) => difficultyRefId);

  /** Details of the audition that was requested last. */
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

  /** Ids of the roles in the last requested audition, in pairs for a list with two roles per row: "11,12", "13". */
  getBuildingStarConfigCmdRefs(): string[] {
    const roles = this.audition?.playInfo.map(({ difficultyRefId }) => difficultyRefId) ?? [];
    return joinPairs(roles.sort((a, b) => a - b));
  }

  // Offered roles and contracts

  setNowSignAuditionId(id: number): void {
    this.nowSignAuditionId = id;
  }

  setBuildingStarCastInfo({ castInfos, nowSignAuditionId }: CmdBuildingStarCastInfoRspMsg): void {
    this.castInfos = castInfos;
    this.setNowSignAuditionId(nowSignAuditionId);
  }

  /** Saves a role that the player was offered or has signed for. Replaces the older role of the same audition. */
  setBuildingStarCastSign(cast: CmdBuildingStarCastVO | null): void {
    if (cast) this.castInfos = [...this.castInfos.filter(({ auditionId }) => auditionId !== cast.auditionId), cast];
  }

  getBuildingStarCastInfo(auditionId: number, difficultyRefId: number): CmdBuildingStarCastVO | undefined {
    return this.castInfos.find((cast) => cast.auditionId === auditionId && cast.difficultyRefId === difficultyRefId);
  }

  /** Role in the player's contract from this audition; undefined without a contract or after leaving the play. */
  getBuildingStarCastAuditionInfo(auditionId: number): CmdBuildingStarCastVO | undefined {
    return this.castInfos.find((cast) => cast.auditionId === auditionId && cast.isSign && !cast.isGiveUp);
  }

  isBuildingStarCastInfoSign(auditionId: number): boolean {
    return this.getBuildingStarCastAuditionInfo(auditionId) !== undefined;
  }

  /** Returns the player's result in an act (`stageId`); undefined if the act isn't finished. */
  getStage(auditionId: number, stageId: number): CmdBuildingStarStageInfo | undefined {
    return this.getBuildingStarCastAuditionInfo(auditionId)?.stages.find((stage) => stage.stageId === stageId);
  }

  /** Total score of the finished acts of the play; undefined without a contract. */
  getTotalStage(auditionId: number): number | undefined {
    const cast = this.getBuildingStarCastAuditionInfo(auditionId);
    return cast?.stages.reduce((sum, { score }) => sum + longToNumber(score), 0);
  }
}
