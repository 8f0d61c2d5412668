import type { Player } from '../Player';
import { later } from './timeline';

/**
 * Declares how bots react to something after a while. Calling the returned function has no effect for players, who
 * decide for themselves:
 * `const thank = reaction('thank', (bot, gift: Gift) => …)`
 * `thank(bot, gift, HOUR)`
 */
export function reaction<T>(what: string, act: (neighbour: Player, about: T) => void): ReturnType<typeof later<T>> {
  const soon = later(what, act);
  return (who, about, within) => {
    if (who.isNeighbour) soon(who, about, within);
  };
}
