import { ItemUtils } from '#data/item/ItemUtils';
import { CyclicityType } from '#framework/enums/activities';
import { longToNumber } from '#framework/util/longToNumber';
import { TaskState } from '#protocol/net';
import { CyclicityTaskViewUI } from '#ui/cyclicityActivity/CyclicityTaskView';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { cyclicityActivityTaskRef } from '../tables';
import { FairPage } from './FairPage';
import type { FairGoal } from './item/CyclicityGoalItem';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;
/** What can be claimed comes first, what was claimed last. */
const ORDER = [Achieved, UnAccepted, Accepted, Finished];
const STATES = { [UnAccepted]: 'ready', [Accepted]: 'open', [Achieved]: 'ready', [Finished]: 'done' } as const;

/** What can be done for the fair. */
export class CyclicityTaskView extends FairPage<CyclicityTaskViewUI> {
  static override readonly NAME: string = 'CyclicityTaskView';
  static override readonly layout = CyclicityTaskViewUI;
  protected readonly kind = CyclicityType.task;

  protected show(): void {
    const { re } = CyclicityActivityProxy;
    const place = (id: number): number => ORDER.indexOf(re.getTaskState(id));
    this.ui.list.array = re
      .getRef(cyclicityActivityTaskRef)
      .sort((a, b) => place(a.refId) - place(b.refId) || a.refId - b.refId)
      .map(
        ({ refId, desc, finishCondition, reward, targetLocation }): FairGoal => ({
          desc,
          state: STATES[re.getTaskState(refId)],
          now: longToNumber(re.getTask(refId)?.progress),
          goal: finishCondition.target,
          rewards: ItemUtils.design2itemList(reward),
          way: targetLocation,
          take: () => re.sendCyclicityActivityTakeTaskReward(refId),
        }),
      );
  }
}
