import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BuildingStarPlayScoreRewardUI } from '#ui/buildingNewStar/BuildingStarPlayScoreReward';
import { BuildingStarNewPlayStageRewardRefMgr } from '../BuildingStarNewRefs';

/** List of all rewards for the total score in the week's play. */
export class BuildingStarPlayScoreReward extends view(BuildingStarPlayScoreRewardUI, eOpenRefId.BuildingStar) {
  protected override onInitUI(): void {
    this.ui.list.array = BuildingStarNewPlayStageRewardRefMgr.it.getRefs();
  }
}
