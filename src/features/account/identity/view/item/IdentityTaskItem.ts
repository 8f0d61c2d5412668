import { ItemUtils } from '#data/item/ItemUtils';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { CLAIM_STATES, showClaim } from '#kit/view/claim';
import { CmdTaskType, TaskState } from '#protocol/net';
import { IdentityTaskItemUI } from '#ui/identity/item/IdentityTaskItem';
import type { IdentityTaskVO } from '../../IdentityRules';

/** Task that the player must finish for the promotion to the next grade (social rank). */
export class IdentityTaskItem extends IdentityTaskItemUI {
  set dataSource(task: IdentityTaskVO) {
    const { ref, state, progress } = task;
    this.lbDesc.text = ref.desc;
    showClaim(this, {
      state: CLAIM_STATES[state],
      now: progress,
      goal: ref.count,
      rewards: ItemUtils.design2itemList(ref.reward),
      ...(state === TaskState.Accepted && { way: ref.targetLocation }),
      take: () => TaskProxy.re.requestTaskReward(CmdTaskType.identityTask, ref.id),
    });
  }
}
