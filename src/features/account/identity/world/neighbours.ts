import { moveIn } from '#world/kit/people';
import { canEnter, servers } from '#world/servers';
import type { World } from '#world/world';

export function start(world: World): void {
  const fill = (): void => {
    for (const { id } of servers) if (canEnter(world, id, true)) moveIn(world, id);
  };
  fill();
  // A server that has opened meanwhile competes with the others, and nobody who comes there finds it empty.
  world.clock.each('hour', fill);
  world.events.prependListener('created', fill);
}
