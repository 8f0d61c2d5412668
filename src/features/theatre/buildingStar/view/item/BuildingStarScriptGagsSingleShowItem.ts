import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { CLAIM_STATES, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { BuildingStarScriptGagsSingleShowItemUI } from '#ui/buildingStar/item/BuildingStarScriptGagsSingleShowItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import type { TroupeTask } from '../../BuildingStarRefs';

/** Task that belongs to a play. The task's text in the design tables may contain markup. */
export class BuildingStarScriptGagsSingleShowItem extends BuildingStarScriptGagsSingleShowItemUI {
  set dataSource(task: TroupeTask) {
    const { refId, desc, count: goal, reward, targetLocation: way } = task;
    const { re } = BuildingStarProxy;
    const { buildingStarTaskVO: tasks } = re;
    const now = tasks.getgetCmdBuildingStarTaskProgress(refId);
    this.html.html = Markup.ours(desc);
    showClaim(this, {
      state: CLAIM_STATES[tasks.getCmdBuildingStarTask(refId)?.state ?? TaskState.UnAccepted],
      now,
      goal,
      rewards: ItemUtils.design2itemList(reward),
      way,
      take: () => re.sendBuildingStarTaskRewardReq(refId),
    });
    // Overwrite the text of `showClaim`, which limits the progress to the goal.
    this.lbProgress.text = `${now}/${goal}`;
  }
}
