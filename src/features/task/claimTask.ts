import type { List } from '#engine/ui/List';
import { flightOf } from '#kit/reward/flyToCounters';
import type { CmdTaskType } from '#protocol/net';
import { TaskProxy } from './TaskProxy';

/** Claims a task; what the list showed as its reward flies to the counters. */
export async function claimTask(type: CmdTaskType, taskRefId: number, reward: List): Promise<void> {
  const fly = flightOf(reward.cells);
  await TaskProxy.re.requestTaskReward(type, taskRefId);
  fly();
}
