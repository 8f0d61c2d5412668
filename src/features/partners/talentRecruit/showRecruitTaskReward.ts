import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { showReward } from '#kit/reward/showReward';
import type { CmdItemVO } from '#protocol/net';
import { TalentRecruitProxy } from './TalentRecruitProxy';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /**
     * Sent when the player closes the reward dialog of a recruiting task. Contains the task points of the reward;
     * undefined if there are none.
     */
    [NotifyName.TALENT_RECRUIT_TASK_REWARD]: ItemVO | undefined;
  }
}

/** Shows the reward of a recruiting task. When the dialog closes, `TaskBoardPage` animates the task points. */
export function showRecruitTaskReward(reward: readonly CmdItemVO[]): void {
  const items = ItemUtils.server2itemList(reward);
  const at = items.findLastIndex(({ itemRefId }) => itemRefId === TalentRecruitProxy.taskPointId);
  const [points] = at < 0 ? [] : items.splice(at, 1);
  const text = points && `${points.itemName} + ${points.count}`;
  const closed = (): void => AppFacade.it.tell(NotifyName.TALENT_RECRUIT_TASK_REWARD, points);
  showReward(items, { closed, ...(text && { text }) });
}
