import type { Player } from '../Player';
import { BOTS_PER_SERVER, playersOnServer } from './people';
import { defineRepeatingEvent } from './timeline';

/**
 * Makes each bot of a server repeat an action, with an interval of `every` milliseconds. The bots take turns: with 30
 * bots and an interval of a day, a bot acts every 48 minutes.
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
 * Returns the bot whose turn it is to act: each of the `people` bots acts once per `every` milliseconds. Pass the
 * server's first bot. The order depends on `name`, so that a bot isn't due for all actions at once.
 */
export function botOnTurn({ id, world }: Player, name: string, every: number, people: number): Player | undefined {
  const turn = Math.floor((world.clock.now() * people) / every);
  return world.players.get(id + ((turn * 7 + name.length) % people));
}
