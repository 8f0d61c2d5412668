import { moveIn } from '../kit/people';
import { canEnter, servers } from '../servers';
import type { World } from '../world';

export function start(world: World): void {
  for (const { id } of servers) if (canEnter(id, true)) moveIn(world, id);
}
