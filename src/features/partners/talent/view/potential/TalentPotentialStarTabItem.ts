import { PathUtil } from '#framework/util/PathUtil';
import { TalentPotentialStarTabItemUI } from '#ui/talent/potential/TalentPotentialStarTabItem';
import type { TalentStarMapRef } from '../../TalentRefs';

/** Tab that selects a star map. Marks maps that are complete or locked. */
export class TalentPotentialStarTabItem extends TalentPotentialStarTabItemUI {
  set dataSource(row: TalentStarMapRef) {
    this.lbName.text = row.name;
    this.imgIcon.skin = PathUtil.getTalentPotentialStarMapBg(row.icon);
  }

  set selected(on: boolean) {
    this.imgOn.visible = on;
  }

  setState(isComplete: boolean, isLocked: boolean): void {
    this.imgMax.visible = isComplete;
    this.imgLock.visible = isLocked;
    this.imgIcon.gray = isLocked;
  }
}
