/*
 * Provides example data for views of the star feature, keyed by view name, with a variant after a
 * colon. Each entry is a function, so nothing is built before it is called. Some return a message
 * for the view, while `onStage` returns nothing and writes a signed contract into the state of
 * `BuildingStarProxy`.
 */
import {
  CmdBuildingStarAuditionInfo,
  CmdBuildingStarAuditionPlayInfo,
  CmdBuildingStarAuditionRecord,
  CmdBuildingStarAuditionResultBC,
  CmdBuildingStarAuditionStartRspMsg,
  CmdBuildingStarCastEndBC,
  CmdBuildingStarCastVO,
  CmdBuildingStarStageInfo,
} from '#protocol/net';
import { BuildingStarProxy } from './BuildingStarProxy';
import { StarCurrency, ZI_MING } from './BuildingStarRules';

const AUDITION = 1;
const ROLE = 11;

const offer = () => new CmdBuildingStarAuditionResultBC({ auditionId: AUDITION, difficultyRefId: ROLE });

/**
 * The two samples built here differ only in `myRank`: 3 in one, and 0 in the ':none' variant.
 */
const answer = (myRank: number) =>
  new CmdBuildingStarAuditionStartRspMsg({
    difficultyRefId: ROLE,
    auditionInfo: new CmdBuildingStarAuditionInfo({
      playInfo: [new CmdBuildingStarAuditionPlayInfo({ difficultyRefId: ROLE, isAttend: true, myRank })],
      lastRecord: new CmdBuildingStarAuditionRecord({ score: 1782 }),
    }),
  });

/** Under contract, with the first act behind her, and the second one begun. */
function onStage(): void {
  const { buildingStarAuditionVO: audition } = BuildingStarProxy.re;
  const played = new CmdBuildingStarStageInfo({ stageId: 1, score: 1782, star: 2 });
  audition.setBuildingStarCastSign(
    new CmdBuildingStarCastVO({ auditionId: AUDITION, difficultyRefId: ROLE, isSign: true, stages: [played] }),
  );
  // Must name the same audition as the contract above.
  audition.setNowSignAuditionId(AUDITION);
}

/**
 * The total of 5346 is three times the stage score of 1782. The cast lets plain objects pass as
 * reward items.
 */
const curtain = (difficultyRefId: number) =>
  new CmdBuildingStarCastEndBC({
    ...{ difficultyRefId, totalScore: 5346 },
    reward: [StarCurrency, ZI_MING].map((itemRefId) => ({ itemRefId, count: 53 })) as never,
  });

export const samples = {
  BuildingStarPearOrchardAuditionSucAndFailDialog: () => answer(3),
  'BuildingStarPearOrchardAuditionSucAndFailDialog:none': () => answer(0),
  BuildingStarPearOrchardAuditionSucDialog: offer,
  BuildingStarPearOrchardContractView: offer,
  BuildingStarPearOrchardShowView: onStage,
  // The two endings differ only in the role id, 11 here and 33 in the ':lead' variant.
  BuildingStarPearOrchardDramaEndDialog: () => curtain(ROLE),
  'BuildingStarPearOrchardDramaEndDialog:lead': () => curtain(33),
};
