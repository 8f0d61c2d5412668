import type { ActionName } from '#data/ref/countedActions';
import type { Player } from '../Player';

/** Reports a player's action to tasks, rankings and goals. `subject` is the id of the shop, item or partner. */
export function recordAction(player: Player, what: ActionName, count = 1, subject = 0): void {
  player.world.events.emit('happened', player, what, count, subject);
}

/** Counts past actions, as initial progress of new tasks. `subject`: id of a shop, item or partner; 0 for any. */
export const pastActionCounts = new Map<ActionName, (player: Player, subject: number) => number>();

/** Functions that return whether a player can't do an action any more. Earlier actions then count for tasks. */
export const exhaustedActions = new Map<ActionName, (player: Player) => boolean>();

/** Functions that return whether an action is impossible for some hours. Main tasks that need it are postponed. */
export const pausedActions = new Map<ActionName, (player: Player) => boolean>();
