import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door, BuildingStarTheatreMain as Place } from '#framework/enums/troupe';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingStarTheatreMainViewUI } from '#ui/buildingStar/BuildingStarTheatreMainView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { buildingStarCtrl } from '../badges';
import { onRoomsChange } from './onRoomsChange';

const PLACES = [Place.BuildingStar1, Place.BuildingStar2, Place.BuildingStar3, Place.BuildingStar4] as const;

/** Hall of the theatre, with entrances to the backstage area and to the rooms in which players can rest. */
export class BuildingStarTheatreMainView extends view(BuildingStarTheatreMainViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return { ...onRoomsChange(this.updateUI), [CmdCode.ItemBc]: () => this.ui.viewNum.setData() };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.viewTitle.setData();
    ui.viewNum.setData();
    ui.viewShow.setData();
    for (const place of PLACES) {
      const cell = ui[`viewProject${place}`];
      const badge = place === Place.BuildingStar2 ? cell.boxLock : cell.imgName1;
      RPMgr.setNode(badge, buildingStarCtrl.path(Door.BuildingStar2, place));
    }
    RPMgr.setNode(ui.viewTitle, buildingStarCtrl.path(Door.BuildingStar2, RPPath.BUILDING_STAR_COFFEE_TABLE));
    RPMgr.setNode(ui.viewRes1, buildingStarCtrl.path(Door.BuildingStar2, RPPath.BUILDING_STAR_TILI_MAX));
    const due = buildingStarCtrl.path(Door.BuildingStar2, RPPath.BUILDING_STAR_ACTIVITY_RANK);
    RPMgr.setNode(ui.viewShow.btnRank, due);
    BuildingStarProxy.re.askPlaces();
    void BuildingStarProxy.re.sendBuildingStarCastInfo();
  }

  protected override updateUI(): void {
    const { ui } = this;
    for (const place of PLACES) ui[`viewProject${place}`].setData(place);
    const isOpen = DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar);
    const { buildingStarMainVO: season } = BuildingStarProxy.re;
    const isRewarding = isOpen && season.isRewarding;
    ui.viewTime.setData(season.openTime, season.endTime, 1);
    // Show the countdown only in the hall's own bubble, not also at the backstage entrance (`viewProject2`).
    if (isRewarding) {
      ui.theatreBubble.setRewardTime();
      ui.viewProject2.theatreBubble.visible = false;
    } else ui.theatreBubble.visible = false;
  }
}
