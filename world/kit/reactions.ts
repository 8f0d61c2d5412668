import type { Player } from '../Player';
import { defineDelayedCall } from './timeline';

/** Defines how bots react to an event. The returned function schedules a bot's reaction, and ignores real players. */
export function defineReaction<T>(
  what: string,
  act: (neighbour: Player, about: T) => void,
): ReturnType<typeof defineDelayedCall<T>> {
  const soon = defineDelayedCall(what, act);
  return (who, about, within) => {
    if (who.isNeighbour) soon(who, about, within);
  };
}
