import { addBots } from '#world/kit/people';
import { canEnterServer, servers } from '#world/servers';
import type { World } from '#world/world';

export function start(world: World): void {
  const fill = (): void => {
    for (const { id } of servers) if (canEnterServer(world, id, true)) addBots(world, id);
  };
  fill();
  // Servers can open while the game is running. Add their bots every hour, and before other listeners set up a new
  // player.
  world.clock.each('hour', fill);
  world.events.prependListener('created', fill);
}
