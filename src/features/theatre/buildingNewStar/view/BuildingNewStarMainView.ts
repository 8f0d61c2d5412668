import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarMainViewUI } from '#ui/buildingNewStar/BuildingNewStarMainView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { buildingNewStarCtrl } from '../badges';

/** Id of the navigation target that opens the theatre's costume shop. */
const COSTUMES = 11903;

/** Main view of the theatre, with entry points to the week's auditions, past winners and the costume shop. */
export class BuildingNewStarMainView extends view(BuildingNewStarMainViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    // Refresh the dates in a new week. `BuildingStarNewInfoBc` may arrive before midnight on the client's clock.
    // `BuildingStarNewPlayInfo` is requested after midnight.
    const { BuildingStarNewInfo, BuildingStarNewInfoBc, BuildingStarNewPlayInfo } = CmdCode;
    return onAny([BuildingStarNewInfo, BuildingStarNewInfoBc, BuildingStarNewPlayInfo], () =>
      this.ui.viewDrama.setData(),
    );
  }

  protected override onInitUI(): void {
    const { btnPavilion, btnStarlight, viewDrama, viewTitle } = this.ui;
    btnStarlight.leadTo({ enter: () => pushView(btnStarlight, 'BuildingNewStarTheatreStageView') });
    btnPavilion.leadTo({ enter: (tap) => void GetWayMgr.it.pushMediatorOfId(COSTUMES, undefined, tap) });
    viewDrama.boxName.clickHandler = () => pushView(viewDrama, 'BuildingNewStarAuditionView');
    viewDrama.setData();
    viewTitle.setData();
    RPMgr.setNode(viewDrama.imgPlate, buildingNewStarCtrl.path(RPPath.BuildingStarNew_Drama));
    RPMgr.setNode(viewTitle, buildingNewStarCtrl.path(RPPath.BuildingStarNew_Coffee_Table));
    void BuildingStarNewProxy.re.sendBuildingStarNewHeatRankInfo();
  }
}
