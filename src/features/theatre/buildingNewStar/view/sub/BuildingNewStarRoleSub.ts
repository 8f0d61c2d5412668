import { PathUtil } from '#framework/util/PathUtil';
import { BuildingNewStarRoleSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarRoleSub';

/** Ribbon that shows a player's role in the play. If the player has no role, shows the text passed as `none`. */
export class BuildingNewStarRoleSub extends BuildingNewStarRoleSubUI {
  setData(difficulty: number, none = ''): void {
    const hasRole = difficulty > 0;
    this.imgBg.skin = hasRole ? PathUtil.getBuildingNewStarRole(difficulty) : '';
    this.lblTips.text = hasRole ? '' : none;
  }
}
