import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BuildingStarProxy } from './BuildingStarProxy';
import type { TroupeRole } from './BuildingStarRefs';
import { CONTEST_OPENER } from './playStage';

type Answer = Awaited<ReturnType<BuildingStarProxy['sendBuildingStarAuditionStart']>>;

/** Plays an audition: the player chooses an outfit, then sees the jury's verdict and the rank among all candidates. */
export async function auditionForRole(
  auditionId: number,
  { refId, clothingStageRefId: stage }: TroupeRole,
): Promise<void> {
  let answer: Answer | undefined;
  const screen = { type: DressType.BuildingStarLevel, from: CONTEST_OPENER, stage };
  const verdict = await runContest(screen, async (clothes) => {
    answer = await BuildingStarProxy.re.sendBuildingStarAuditionStart(auditionId, refId, clothes);
    return answer.info && { stage, info: answer.info };
  });
  if (answer && verdict !== null) ViewMgr.it.push('BuildingStarPearOrchardAuditionSucAndFailDialog', answer);
}
