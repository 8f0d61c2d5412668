import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingStarScriptGagsSingleShowViewUI } from '#ui/buildingStar/BuildingStarScriptGagsSingleShowView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarPlayRefMgr } from '../BuildingStarRefs';

/** List of the tasks that belong to a play. The argument is the id of the play. */
export class BuildingStarScriptGagsSingleShowView extends view(
  BuildingStarScriptGagsSingleShowViewUI,
  eOpenRefId.BuildingStar,
)<number> {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.BuildingStarTaskReward, CmdCode.BuildingStarTaskChangeBc], () => this.showTasks()),
      [CmdCode.ItemBc]: () => this.ui.viewNum.setData(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const play = BuildingStarPlayRefMgr.it.getBuildingStarPlayRefById(this.args);
    if (!play) return;
    ui.imgPoster.skin = PathUtil.getBuildingStar(play.poster1);
    ui.labName.text = play.name;
    ui.labCount.text = play.desc;
    ui.viewTitle.setData();
    ui.viewNum.setData();
    ui.viewShow.setData();
    this.showTasks();
  }

  private showTasks(): void {
    this.ui.listScriptGagsShow.array = BuildingStarProxy.re.buildingStarTaskVO.getTaskRefs(this.args);
  }
}
