import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { CLAIM_OF_TASK, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { BuildingStarScriptGagsSingleShowItemUI } from '#ui/buildingStar/item/BuildingStarScriptGagsSingleShowItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import type { Task } from '../../BuildingStarRefs';

/** A small task of a play, in the words that operators mark up. */
export class BuildingStarScriptGagsSingleShowItem extends BuildingStarScriptGagsSingleShowItemUI {
  set dataSource(task: Task) {
    const { refId, desc, count: goal, reward, targetLocation: way } = task;
    const { re } = BuildingStarProxy;
    const { buildingStarTaskVO: tasks } = re;
    const now = tasks.getgetCmdBuildingStarTaskProgress(refId);
    this.html.html = Markup.ours(desc);
    showClaim(this, {
      state: CLAIM_OF_TASK[tasks.getCmdBuildingStarTask(refId)?.state ?? TaskState.UnAccepted],
      now,
      goal,
      rewards: ItemUtils.design2itemList(reward),
      way,
      take: () => re.sendBuildingStarTaskRewardReq(refId),
    });
    // She may have done more than was asked.
    this.lbProgress.text = `${now}/${goal}`;
  }
}
