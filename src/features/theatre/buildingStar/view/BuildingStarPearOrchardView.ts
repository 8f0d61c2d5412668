import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door, BuildingStarTheatreMain as Place } from '#framework/enums/troupe';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingStarPearOrchardViewUI } from '#ui/buildingStar/BuildingStarPearOrchardView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { buildingStarCtrl } from '../badges';
import { onRoomsChange } from './onRoomsChange';

const pathOf = (place: Place | string): string => buildingStarCtrl.path(Door.BuildingStar2, Place.BuildingStar2, place);

/** Backstage of the theatre: entrances to the auditions, the acts and the tasks of the plays. */
export class BuildingStarPearOrchardView extends view(BuildingStarPearOrchardViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return { ...onRoomsChange(this.updateUI), [CmdCode.ItemBc]: () => this.ui.viewNum.setData() };
  }

  protected override onInitUI(): void {
    const { viewTitle, viewNum, viewShow, viewProject5, viewProject6, viewProject7 } = this.ui;
    // Move the audition's countdown bubble to a free area of the background image, above the mirror.
    Object.assign(viewProject5.theatreBubble, { right: 66, top: -116 });
    viewTitle.setData();
    viewNum.setData();
    viewShow.setData();
    RPMgr.setNode(viewTitle, pathOf(RPPath.BUILDING_STAR_COFFEE_TABLE));
    RPMgr.setNode(viewProject6.boxLock, pathOf(Place.BuildingStar6));
    RPMgr.setNode(viewProject7.imgName1, pathOf(Place.BuildingStar7), undefined, {
      callback: (icon) => Object.assign(icon, { right: -15 }),
    });
  }

  protected override updateUI(): void {
    const { viewProject5, viewProject6, viewProject7, viewTime } = this.ui;
    const { openTime, endTime } = BuildingStarProxy.re.buildingStarMainVO;
    viewTime.setData(openTime, endTime, 2);
    viewProject5.setData(Place.BuildingStar5);
    viewProject6.setData(Place.BuildingStar6);
    viewProject7.setData(Place.BuildingStar7);
  }
}
