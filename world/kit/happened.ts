import type { Player } from '../Player';

/** Tells tasks, ranks and goals what a player did, and to which thing: `happened(player, 'hire', 10, shopId)`. */
export function happened(player: Player, what: string, count = 1, subject = 0): void {
  player.world.events.emit('happened', player, what, count, subject);
}
