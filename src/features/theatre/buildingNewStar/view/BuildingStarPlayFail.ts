import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BuildingStarPlayFailUI } from '#ui/buildingNewStar/BuildingStarPlayFail';

/** The jury gave no star: the stage can be played again. */
export class BuildingStarPlayFail extends view(BuildingStarPlayFailUI, eOpenRefId.BuildingStar) {}
