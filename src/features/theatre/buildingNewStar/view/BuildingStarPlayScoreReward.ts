import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BuildingStarPlayScoreRewardUI } from '#ui/buildingNewStar/BuildingStarPlayScoreReward';
import { BuildingStarNewPlayStageRewardRefMgr } from '../BuildingStarNewRefs';

/** All that her total in the play can bring. */
export class BuildingStarPlayScoreReward extends view(BuildingStarPlayScoreRewardUI, eOpenRefId.BuildingStar) {
  protected override onInitUI(): void {
    this.ui.list.array = BuildingStarNewPlayStageRewardRefMgr.it.getRefs();
  }
}
