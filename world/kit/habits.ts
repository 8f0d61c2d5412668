import type { Player } from '../Player';
import { BOTS_PER_SERVER, playersOnServer } from './people';
import { source } from './timeline';

/**
 * Repeats an action for each bot of a server once in `every`, one bot after the other: with a day, one acts every 48
 * minutes. To let one act every half hour, pass 30 minutes times `BOTS_PER_SERVER`. `players` are the players on the bot's
 * server.
 */
export function defineBotHabit(
  name: string,
  every: number,
  act: (neighbour: Player, players: readonly Player[], random: () => number) => void,
): void {
  source(name, { every: every / BOTS_PER_SERVER }, (elder, random) => {
    const neighbour = whoseTurn(elder, name, every, BOTS_PER_SERVER);
    if (neighbour) act(neighbour, playersOnServer(neighbour), random);
  });
}

/**
 * The bot whose turn it is now, if `people` bots act once each in `every`. The order starts at another bot for each
 * `name`.
 */
export function whoseTurn({ id, world }: Player, name: string, every: number, people: number): Player | undefined {
  const turn = Math.floor((world.clock.now() * people) / every);
  return world.players.get(id + ((turn * 7 + name.length) % people));
}
