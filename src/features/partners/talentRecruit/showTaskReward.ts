import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { showReward } from '#kit/reward/showReward';
import type { CmdItemVO } from '#protocol/net';
import { TalentRecruitProxy } from './TalentRecruitProxy';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** The points among the reward of a task, once the player has seen the rest. */
    [NotifyName.TALENT_RECRUIT_TASK_REWARD]: ItemVO | undefined;
  }
}

/** The points of a task stand below its rewards; the board shows how they join the others. */
export function showTaskReward(reward: readonly CmdItemVO[]): void {
  const items = ItemUtils.server2itemList(reward);
  const at = items.findLastIndex(({ itemRefId }) => itemRefId === TalentRecruitProxy.taskPointId);
  const [points] = at < 0 ? [] : items.splice(at, 1);
  const text = points && `${points.itemName} + ${points.count}`;
  const closed = (): void => AppFacade.it.tell(NotifyName.TALENT_RECRUIT_TASK_REWARD, points);
  showReward(items, { closed, ...(text && { text }) });
}
