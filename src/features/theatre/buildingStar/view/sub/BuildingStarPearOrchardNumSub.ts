import { BuildingStarPearOrchardNumSubUI } from '#ui/buildingStar/sub/BuildingStarPearOrchardNumSub';
import { JI_JI, PI_LAO, XIN_QING } from '../../BuildingStarRules';

/** Mood, enthusiasm and fatigue: all that decides whether she can go on stage. */
export class BuildingStarPearOrchardNumSub extends BuildingStarPearOrchardNumSubUI {
  setData(): void {
    this.listNum.array = [XIN_QING, JI_JI, PI_LAO];
  }
}
