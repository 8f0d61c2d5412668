import { BuildingStarPearOrchardNumSubUI } from '#ui/buildingStar/sub/BuildingStarPearOrchardNumSub';
import { JI_JI, PI_LAO, XIN_QING } from '../../BuildingStarRules';

/** The player's mood, enthusiasm and fatigue, which decide whether an act can start. */
export class BuildingStarPearOrchardNumSub extends BuildingStarPearOrchardNumSubUI {
  setData(): void {
    this.listNum.array = [XIN_QING, JI_JI, PI_LAO];
  }
}
