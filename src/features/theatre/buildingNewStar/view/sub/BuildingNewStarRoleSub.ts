import { PathUtil } from '#framework/util/PathUtil';
import { BuildingNewStarRoleSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarRoleSub';

/** Ribbon that shows a player's theatre role, or the text `none` if the player has no role. */
export class BuildingNewStarRoleSub extends BuildingNewStarRoleSubUI {
  setData(difficulty: number, none = ''): void {
    const hasRole = difficulty > 0;
    this.imgBg.skin = hasRole ? PathUtil.getBuildingNewStarRole(difficulty) : '';
    this.lblTips.text = hasRole ? '' : none;
  }
}
