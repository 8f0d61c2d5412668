import { contest } from '#features/wardrobe/dress/contest';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BuildingStarProxy } from './BuildingStarProxy';
import type { Role } from './BuildingStarRefs';
import { FROM } from './playStage';

type Answer = Awaited<ReturnType<BuildingStarProxy['sendBuildingStarAuditionStart']>>;

/** Lets the player choose an outfit for a role, then shows the jury's verdict and the player's rank. */
export async function audition(auditionId: number, { refId, clothingStageRefId: stage }: Role): Promise<void> {
  let answer: Answer | undefined;
  const screen = { type: DressType.BuildingStarLevel, from: FROM, stage };
  const verdict = await contest(screen, async (clothes) => {
    answer = await BuildingStarProxy.re.sendBuildingStarAuditionStart(auditionId, refId, clothes);
    return answer.info && { stage, info: answer.info };
  });
  if (answer && verdict !== null) ViewMgr.it.push('BuildingStarPearOrchardAuditionSucAndFailDialog', answer);
}
