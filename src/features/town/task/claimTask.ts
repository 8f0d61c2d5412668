import type { List } from '#engine/ui/List';
import { prepareItemFlight } from '#kit/reward/flyToCounters';

/** Requests a task's reward with `claim`. On success, the items in the `reward` list fly to the item counters. */
export async function claimTask(claim: () => Promise<unknown>, reward: List): Promise<void> {
  const fly = prepareItemFlight(reward.cells);
  await claim();
  fly();
}
