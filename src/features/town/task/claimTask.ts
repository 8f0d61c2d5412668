import type { List } from '#engine/ui/List';
import { prepareItemFlight } from '#kit/reward/flyToCounters';

/** Claims a task. On success, the items in the `reward` list fly to the player's counters. */
export async function claimTask(claim: () => Promise<unknown>, reward: List): Promise<void> {
  const fly = prepareItemFlight(reward.cells);
  await claim();
  fly();
}
