import { RPMgr } from '#data/redpoint/RPMgr';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door, BuildingStarTheatreMain as Place } from '#framework/enums/troupe';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingStarScriptGagsShowViewUI } from '#ui/buildingStar/BuildingStarScriptGagsShowView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarTaskRefMgr } from '../BuildingStarRefs';
import { buildingStarCtrl } from '../badges';

const { BuildingStar2: TROUPE, BuildingStar7: TASKS } = Place;
const { BUILDING_STAR_SCRIPT_GAGS_SHOW: GAGS, BUILDING_STAR_COFFEE_TABLE: COFFEE } = RPPath;

/** List of plays with their tasks. */
export class BuildingStarScriptGagsShowView extends view(BuildingStarScriptGagsShowViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.BuildingStarTaskInfo, CmdCode.BuildingStarTaskReward, CmdCode.BuildingStarTaskChangeBc], () => {
        this.ui.listScriptGagsShow.array = BuildingStarTaskRefMgr.it.getBuildingStarConfigTwoRefs();
      }),
      [CmdCode.ItemBc]: () => this.ui.viewNum.setData(),
    };
  }

  protected override onInitUI(): void {
    const { figure, viewNum, viewShow, viewTitle } = this.ui;
    viewTitle.setData();
    RPMgr.setNode(viewTitle, buildingStarCtrl.path(Door.BuildingStar2, TROUPE, TASKS, GAGS, COFFEE));
    viewNum.setData();
    viewShow.setData();
    void figure.wear(DressProxy.re.getDressClothes());
    void BuildingStarProxy.re.sendBuildingStarTaskInfoReq();
  }
}
