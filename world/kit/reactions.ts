import type { Player } from '../Player';
import { later } from './timeline';

/**
 * What people who are not played do about something, a little later: `const thank = reaction('thank', (neighbour, gift:
 * Gift) => …)`, and then `thank(neighbour, gift, HOUR)`. Nothing happens when a player is asked: she decides for herself.
 */
export function reaction<T>(what: string, act: (neighbour: Player, about: T) => void): ReturnType<typeof later<T>> {
  const soon = later(what, act);
  return (who, about, within) => {
    if (who.isNeighbour) soon(who, about, within);
  };
}
