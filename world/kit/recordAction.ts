import type { ActionName } from '#data/ref/countedActions';
import type { Player } from '../Player';

/**
 * Reports that the player has done something that tasks, rankings or goals may count. `subject` is the id of the shop,
 * item or partner concerned: `recordAction(player, 'hire', 10, shopId)`.
 */
export function recordAction(player: Player, what: ActionName, count = 1, subject = 0): void {
  player.world.events.emit('happened', player, what, count, subject);
}

/**
 * Functions that count a player's past actions, derived from the player's current possessions and progress. Tasks that
 * an update adds start with this count. `subject` limits the count to one shop, item or partner; 0 counts all. Example:
 * `pastActionCounts.set('stage', passedIn)`
 */
export const pastActionCounts = new Map<ActionName, (player: Player, subject: number) => number>();

/**
 * Functions that return whether a player can never do an action again, such as hiring when all shops are full. A task
 * for this action then counts as completed if the player's earlier actions reach its goal.
 */
export const exhaustedActions = new Map<ActionName, (player: Player) => boolean>();

/**
 * Functions that return whether an action is impossible for some hours, such as voting before the vote begins. Main
 * tasks that need the action are postponed.
 */
export const pausedActions = new Map<ActionName, (player: Player) => boolean>();
