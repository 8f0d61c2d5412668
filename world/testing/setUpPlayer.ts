import { afterEach, beforeEach } from 'vitest';
import { Clock } from '../Clock';
import type { Player } from '../Player';
import { startWorld, type World } from '../world';
import { Client } from './Client';

/** World for a test, with a new player who is logged in through `client`. */
export interface TestGame {
  readonly world: World;
  /** Clock that stands still until the test moves it. */
  readonly clock: Clock;
  readonly client: Client;
  readonly player: Player;
}

/** Starts a new world at noon before each test, with a new player who is logged in. */
export function setUpPlayer(): TestGame {
  const game = {} as { -readonly [K in keyof TestGame]: TestGame[K] };
  beforeEach(async () => {
    game.clock = new Clock(() => Date.UTC(2026, 5, 1, 4));
    game.world = await startWorld({ port: 0, clock: game.clock });
    [game.client, game.player] = await Client.enter(game.world, 'a');
  });
  afterEach(() => game.world.close());
  return game;
}
