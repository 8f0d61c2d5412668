import { ItemUtils } from '#data/item/ItemUtils';
import { compareTasks } from '#features/town/task/TaskRules';
import { CyclicityType } from '#framework/enums/activities';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { CLAIM_STATES } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { CyclicityTaskViewUI } from '#ui/fair/CyclicityTaskView';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';
import { FairPage } from './FairPage';

const STATES = { ...CLAIM_STATES, [TaskState.UnAccepted]: 'ready' } as const;

/** Tasks of the fair, with their progress and rewards. */
export class CyclicityTaskView extends view(CyclicityTaskViewUI, 0, FairPage) {
  protected readonly kind = CyclicityType.task;

  protected override show({ task, tasks }: FairRecord): void {
    const { re } = CyclicityActivityProxy;
    this.ui.list.array = tasks
      .map((row) => ({ ...row, sort: row.refId, state: task.get(row.refId)?.state ?? TaskState.Accepted }))
      .sort(compareTasks)
      .map(
        ({ refId, desc, finishCondition, reward, state, targetLocation }): NamedClaim => ({
          label: desc,
          state: STATES[state],
          now: longToNumber(task.get(refId)?.progress),
          goal: Number(finishCondition.target),
          rewards: ItemUtils.design2itemList(reward),
          way: targetLocation,
          isOver: re.isOver,
          take: () => re.sendCyclicityActivityTakeTaskReward(refId),
        }),
      );
  }
}
