import type { Player } from '../Player';
import { NEIGHBOURS, playersOnServer } from './people';
import { source } from './timeline';

/**
 * What each neighbour does once in `every`, in turn: with a day, each acts at her own hour, and somebody every 48
 * minutes. For one of them every half hour, `every` is `NEIGHBOURS` times as long. `players` are those of her street.
 */
export function habit(
  name: string,
  every: number,
  act: (neighbour: Player, players: readonly Player[], random: () => number) => void,
): void {
  source(name, { every: every / NEIGHBOURS }, (elder, random) => {
    const neighbour = whoseTurn(elder, name, every, NEIGHBOURS);
    if (neighbour) act(neighbour, playersOnServer(neighbour), random);
  });
}

/** Everybody has a time of her own, another one for each thing that she does. */
export function whoseTurn({ id, world }: Player, name: string, every: number, people: number): Player | undefined {
  const turn = Math.floor((world.clock.now() * people) / every);
  return world.players.get(id + ((turn * 7 + name.length) % people));
}
