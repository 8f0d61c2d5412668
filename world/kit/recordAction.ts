import type { ActionName } from '#data/ref/countedActions';
import type { Player } from '../Player';

/**
 * Reports an action of the player to tasks, rankings and goals. `subject` is the thing it was done to:
 * `recordAction(player, 'hire', 10, shopId)`.
 */
export function recordAction(player: Player, what: ActionName, count = 1, subject = 0): void {
  player.world.events.emit('happened', player, what, count, subject);
}

/**
 * Counts how often a player has done something, from what the player still has: of one subject, or of all with 0.
 * Initial progress of tasks that an update adds: `pastActionCounts.set('stage', passedIn)`.
 */
export const pastActionCounts = new Map<ActionName, (player: Player, subject: number) => number>();

/**
 * Whether an action has become impossible for good, such as hiring when all shops are full. Tasks then count what was
 * done before.
 */
export const exhaustedActions = new Map<ActionName, (player: Player) => boolean>();

/**
 * Whether an action is impossible for some hours, such as likes before voting begins. Main tasks that need it are
 * postponed.
 */
export const pausedActions = new Map<ActionName, (player: Player) => boolean>();
