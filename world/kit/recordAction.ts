import type { ActionName } from '#data/ref/deeds';
import type { Player } from '../Player';

/** Tells tasks, ranks and goals what a player did, and to which thing: `recordAction(player, 'hire', 10, shopId)`. */
export function recordAction(player: Player, what: ActionName, count = 1, subject = 0): void {
  player.world.events.emit('happened', player, what, count, subject);
}

/**
 * How much of something somebody has done, where what she has still shows it; of one thing, or of all with 0. Tasks that
 * come into the game later begin there: `traces.set('stage', passedIn)`.
 */
export const traces = new Map<ActionName, (player: Player, subject: number) => number>();

/** What there may be no more of for good, such as workers to be hired. Then what she has done before counts. */
export const ends = new Map<ActionName, (player: Player) => boolean>();

/** What nobody can do for some hours, such as likes before their time: later tasks of the main line go first. */
export const pauses = new Map<ActionName, (player: Player) => boolean>();
