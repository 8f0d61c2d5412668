import type { List } from '#engine/ui/List';
import { flightOf } from '#kit/reward/flyToCounters';

/** Claims a task; what the list showed as its reward flies to the counters. */
export async function claimTask(claim: () => Promise<unknown>, reward: List): Promise<void> {
  const fly = flightOf(reward.cells);
  await claim();
  fly();
}
