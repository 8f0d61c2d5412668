import type { Player } from '../Player';
import { playersOnServer, REGULAR_BOTS_PER_SERVER } from './people';
import { defineRepeatingEvent } from './timeline';

/** Makes the regular bots of each server repeat an action, each bot once per `every` milliseconds. */
export function defineBotHabit(
  name: string,
  every: number,
  act: (neighbour: Player, players: readonly Player[], random: () => number) => void,
): void {
  defineRepeatingEvent(name, { every: every / REGULAR_BOTS_PER_SERVER }, (elder, random) => {
    const neighbour = botOnTurn(elder, name, every, REGULAR_BOTS_PER_SERVER);
    if (neighbour) act(neighbour, playersOnServer(neighbour), random);
  });
}

/** Picks the bot that acts now: each of `people` bots acts once per `every` ms. Pass the server's first bot. */
export function botOnTurn({ id, world }: Player, name: string, every: number, people: number): Player | undefined {
  const turn = Math.floor((world.clock.now() * people) / every);
  return world.players.get(id + ((turn * 7 + name.length) % people));
}
