import { PathUtil } from '#framework/util/PathUtil';
import { BuildingNewStarRoleSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarRoleSub';

/** Ribbon with a role, or a text for players without a role. */
export class BuildingNewStarRoleSub extends BuildingNewStarRoleSubUI {
  setData(difficulty: number, none = ''): void {
    const hasRole = difficulty > 0;
    this.imgBg.skin = hasRole ? PathUtil.getBuildingNewStarRole(difficulty) : '';
    this.lblTips.text = hasRole ? '' : none;
  }
}
