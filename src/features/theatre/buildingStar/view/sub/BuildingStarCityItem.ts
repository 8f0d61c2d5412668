/*
 * Keeps the city sign in step with the theatre season. A single method, `show`, redraws
 * everything: the constructor registers it for the relevant notifications, then calls it once for
 * the initial state. Each run decides on visibility first and then refreshes the bubble and the
 * countdown.
 */
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingStarCityItemUI } from '#ui/buildingStar/sub/BuildingStarCityItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';

/** Sign at the theatre in the main city, with the time left in the season or for claiming its rewards. */
export class BuildingStarCityItem extends BuildingStarCityItemUI {
  constructor() {
    super();
    const changes = onAny(
      [
        CmdCode.BuildingStarGlobalInfoChangeBc,
        CmdCode.BuildingStarCastEndBc,
        CmdCode.BuildingStarCastSign,
        CmdCode.BuildingStarCastGiveUp,
        CmdCode.BuildingStarCastInfo,
        CmdCode.BuildingStarInfo,
        CmdCode.FuncOpenBc,
        NotifyName.BUILDING_STAR_TIME_END_UPDATE,
        DynamicActivityNames.ACTIVITY_ADD_UPDATE,
        DynamicActivityNames.ACTIVITY_REMOVE,
      ],
      this.show,
    );
    AppFacade.it.listen(this, changes);
    this.show();
  }

  private show(): void {
    // Both conditions must hold: the feature is open to the player, and the theatre activity is
    // running.
    this.visible =
      OpenMgr.checkOpenId(eOpenRefId.BuildingStar) &&
      DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar);
    // The listeners stay registered while the sign is hidden, so a later notification can bring it
    // back.
    if (!this.visible) return;
    const season = BuildingStarProxy.re.buildingStarMainVO;
    this.theatreBubble.showSeason();
    // Counts down to `closeTime` while rewards can be claimed and to `endTime` before that. The
    // target is chosen anew on each run of `show`, which is how a change of phase reaches the
    // sign.
    countdown(this, season.isRewarding ? season.closeTime : season.endTime, (left) => {
      this.lblBuildingStarTime.text = TimerUtils.leftTime(left);
    });
  }
}
