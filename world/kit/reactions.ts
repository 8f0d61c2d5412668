import type { Player } from '../Player';
import { defineDelayedCall } from './timeline';

/**
 * Defines how a bot reacts to an event after a delay. The returned function schedules the reaction. It does nothing for
 * players, who decide for themselves:
 * `const thank = defineReaction('thank', (bot, gift: Gift) => …)`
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
