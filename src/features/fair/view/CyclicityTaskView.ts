import { ItemUtils } from '#data/item/ItemUtils';
import { CyclicityType } from '#framework/enums/activities';
import { longToNumber } from '#framework/util/longToNumber';
import { CLAIM_OF_TASK } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { CyclicityTaskViewUI } from '#ui/cyclicityActivity/CyclicityTaskView';
import { inTaskOrder } from '../../task/TaskRules';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { cyclicityActivityTaskRef } from '../tables';
import { FairPage } from './FairPage';
import type { FairGoal } from './item/CyclicityGoalItem';

const STATES = { ...CLAIM_OF_TASK, [TaskState.UnAccepted]: 'ready' } as const;

/** What can be done for the fair. */
export class CyclicityTaskView extends FairPage<CyclicityTaskViewUI> {
  static override readonly NAME: string = 'CyclicityTaskView';
  static override readonly layout = CyclicityTaskViewUI;
  protected readonly kind = CyclicityType.task;

  protected show(): void {
    const { re } = CyclicityActivityProxy;
    this.ui.list.array = re
      .getRef(cyclicityActivityTaskRef)
      .map((row) => ({ ...row, sort: row.refId, state: re.getTaskState(row.refId) }))
      .sort(inTaskOrder)
      .map(
        ({ refId, desc, finishCondition, reward, state, targetLocation }): FairGoal => ({
          desc,
          state: STATES[state],
          now: longToNumber(re.getTask(refId)?.progress),
          goal: finishCondition.target,
          rewards: ItemUtils.design2itemList(reward),
          way: targetLocation,
          take: () => re.sendCyclicityActivityTakeTaskReward(refId),
        }),
      );
  }
}
