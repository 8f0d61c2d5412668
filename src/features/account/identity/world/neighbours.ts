import { addBots } from '#world/kit/people';
import { canEnterServer, servers } from '#world/servers';
import type { World } from '#world/world';

export function start(world: World): void {
  const fill = (): void => {
    for (const { id } of servers) if (canEnterServer(world, id, true)) addBots(world, id);
  };
  fill();
  // Add bots to new servers every hour. Also add them before other features set up a new player and need bots.
  world.clock.each('hour', fill);
  world.events.prependListener('created', fill);
}
