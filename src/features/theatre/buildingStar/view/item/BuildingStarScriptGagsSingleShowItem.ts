import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { CLAIM_STATES, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { BuildingStarScriptGagsSingleShowItemUI } from '#ui/buildingStar/item/BuildingStarScriptGagsSingleShowItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import type { TroupeTask } from '../../BuildingStarRefs';

/** List row for a task of a play: progress, reward, and a button to claim the reward. */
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
    // Show the full progress, even beyond the goal: `showClaim` has limited the number to the goal.
    this.lbProgress.text = `${now}/${goal}`;
  }
}
