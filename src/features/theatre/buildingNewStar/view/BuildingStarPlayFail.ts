import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BuildingStarPlayFailUI } from '#ui/buildingNewStar/BuildingStarPlayFail';

/** Dialog after an act in which the player's outfit earned no star. The player can repeat the act. */
export class BuildingStarPlayFail extends view(BuildingStarPlayFailUI, eOpenRefId.BuildingStar) {}
