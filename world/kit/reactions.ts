import type { Player } from '../Player';
import { defineDelayedCall } from './timeline';

/**
 * Declares how bots react to something after a while. Calling the returned function has no effect for players, who
 * decide for themselves:
 * `const thank = reaction('thank', (bot, gift: Gift) => …)`
 * `thank(bot, gift, HOUR)`
 */
export function defineReaction<T>(
  what: string,
  act: (neighbour: Player, about: T) => void,
): ReturnType<typeof defineDelayedCall<T>> {
  const soon = defineDelayedCall(what, act);
  return (who, about, within) => {
    if (who.isNeighbour) soon(who, about, within);
  };
}
