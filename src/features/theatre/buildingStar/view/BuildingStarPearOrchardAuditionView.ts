import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingStarPearOrchardAuditionViewUI } from '#ui/buildingStar/BuildingStarPearOrchardAuditionView';
import { BuildingStarProxy } from '../BuildingStarProxy';

/** List of the roles in the current audition. The view closes when the audition ends. */
export class BuildingStarPearOrchardAuditionView extends view(
  BuildingStarPearOrchardAuditionViewUI,
  eOpenRefId.BuildingStar,
) {
  protected override listens(): EventHandlers {
    return {
      ...onAny(
        [CmdCode.BuildingStarAuditionInfo, CmdCode.BuildingStarAuditionStart, CmdCode.BuildingStarInfo],
        this.fill,
      ),
      // Refresh the list: it is empty after the player has accepted or declined a role in this audition.
      ...onAny([CmdCode.BuildingStarCastSign, CmdCode.BuildingStarCastGiveUp], this.requestRoles),
    };
  }

  protected override onInitUI(): void {
    const { buildingStarMainVO: season } = BuildingStarProxy.re;
    const turn = season.auditionTurn();
    if (season.getAuditionId() === undefined) return;
    const show = (left: number): void => {
      this.ui.labTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
    };
    // Close one second early, so that the player can't send a request after the end of the audition.
    if (turn?.isOn) countdown(this.ui, turn.at - Second, show, () => this.destroy());
    this.requestRoles();
  }

  private requestRoles(): void {
    const { re } = BuildingStarProxy;
    const auditionId = re.buildingStarMainVO.getAuditionId();
    if (auditionId !== undefined) void re.sendBuildingStarAuditionInfo(auditionId);
  }

  private fill(): void {
    const { boxNone, listAudition } = this.ui;
    const { cast, buildingStarAuditionVO: audition } = BuildingStarProxy.re;
    boxNone.text = cast ? Language.x97 : Language.decided;
    listAudition.array = audition.getBuildingStarConfigCmdRefs();
  }
}
