import type { Player } from '../Player';
import { BOTS_PER_SERVER, playersOnServer } from './people';
import { defineRepeatingEvent } from './timeline';

/**
 * Makes each bot of a server do an action once per `every` milliseconds. The bots act one after another, at equal
 * intervals: if `every` is a day, a bot acts every 48 minutes. `players` are the players on the bot's server.
 */
export function defineBotHabit(
  name: string,
  every: number,
  act: (neighbour: Player, players: readonly Player[], random: () => number) => void,
): void {
  defineRepeatingEvent(name, { every: every / BOTS_PER_SERVER }, (elder, random) => {
    const neighbour = botOnTurn(elder, name, every, BOTS_PER_SERVER);
    if (neighbour) act(neighbour, playersOnServer(neighbour), random);
  });
}

/**
 * Finds the bot that acts now, if `people` bots take turns and each acts once per `every` milliseconds. The first
 * parameter is the server's first bot. The length of `name` shifts the order, so that the same bot doesn't act in all
 * habits at once.
 */
export function botOnTurn({ id, world }: Player, name: string, every: number, people: number): Player | undefined {
  const turn = Math.floor((world.clock.now() * people) / every);
  return world.players.get(id + ((turn * 7 + name.length) % people));
}
