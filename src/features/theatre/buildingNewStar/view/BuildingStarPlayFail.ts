import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BuildingStarPlayFailUI } from '#ui/buildingNewStar/BuildingStarPlayFail';

/** Result of an act without a star. The player can repeat the act. */
export class BuildingStarPlayFail extends view(BuildingStarPlayFailUI, eOpenRefId.BuildingStar) {}
