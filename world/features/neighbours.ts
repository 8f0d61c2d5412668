import { liveInGuilds } from '../kit/guildLife';
import { live } from '../kit/habits';
import { moveIn } from '../kit/people';
import { react } from '../kit/reactions';
import { canEnter, servers } from '../servers';
import type { World } from '../world';

export function start(world: World): void {
  for (const { id } of servers) if (canEnter(id, true)) moveIn(world, id);
  world.clock.each('slow', () => {
    react(world);
    live(world);
    liveInGuilds(world);
  });
}
