import type { List } from '#engine/ui/List';
import { prepareItemFlight } from '#kit/reward/flyToCounters';

/**
 * Calls `claim` to request the reward of a task. On success, shows an animation: the items in the `reward` list fly to
 * the counters of the player's items.
 */
export async function claimTask(claim: () => Promise<unknown>, reward: List): Promise<void> {
  const fly = prepareItemFlight(reward.cells);
  await claim();
  fly();
}
