import type { Player } from '../Player';
import { defineDelayedCall } from './timeline';

/** Defines a bot's reaction to an event. The returned function schedules the reaction, but not for players. */
export function defineReaction<T>(
  what: string,
  act: (neighbour: Player, about: T) => void,
): ReturnType<typeof defineDelayedCall<T>> {
  const soon = defineDelayedCall(what, act);
  return (who, about, within) => {
    if (who.isNeighbour) soon(who, about, within);
  };
}
