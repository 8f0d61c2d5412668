import { beforeAll, beforeEach, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { createSeededRandom } from '../kit/chance';
import { addPartner, recalculatePower, talentsOf } from '../kit/partners';
import type { Player } from '../Player';
import { Client } from './Client';
import { advanceToMondayNoon, runAllActivities, setRichStart, startTestWorld } from './past';
import type { TestGame } from './setUpPlayer';
import { firstOf, setShopLevel, type TestStep } from './steps';

/** Partners of the player. */
export const TEAM = [101, 102, 103, 104, 105, 109];

/** Age of the world in days. The war for cities begins in the third week. */
const WORLD_AGE = 14;

/**
 * Starts a server on which all activities run, at noon on a Monday. Before each test, a new player logs in, who has
 * plenty of all items, developed partners and a shop that can still level up. All tests of a file share the server,
 * unless `beforeServer` is `beforeEach`.
 */
export function setUpRichPlayer(beforeServer = beforeAll): TestGame {
  const game = {} as { -readonly [K in keyof TestGame]: TestGame[K] };
  let players = 0;
  beforeServer(async () => {
    vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('deeds'));
    const runAsPlanned = runAllActivities(WORLD_AGE);
    game.world = await startTestWorld();
    game.clock = game.world.clock;
    advanceToMondayNoon(game.world, WORLD_AGE);
    setRichStart(game.world);
    return async () => {
      vi.restoreAllMocks();
      runAsPlanned();
      await game.world.close();
    };
  });
  beforeEach(async () => {
    [game.client, game.player] = await Client.enter(game.world, `player${++players}`);
    for (const id of TEAM) addPartner(game.player, id);
    trainPartners(game.player, 20);
    // The server refills the player's tickets when it handles this request.
    await game.client.send(CmdCode.VipModuleChallengeCountList);
    setShopLevel(20)(game);
    return () => game.client.socket.terminate();
  });
  return game;
}

/** Sets the level of all partners. */
export function trainPartners(player: Player, level: number): void {
  for (const talent of talentsOf(player)) talent.level = level;
  recalculatePower(player);
}

/** Raids the first factory of another player that the server accepts as a target. */
export const raidFactory: TestStep = async (game) => {
  const { info } = await game.client.send(CmdCode.SuperFactoryPlunderList, { refId: 1 });
  const raids = info.map(({ playerInfo }) => ({
    refId: 1,
    targetPlayerId: playerInfo!.playerId,
    talentRefId: TEAM.slice(0, 5),
  }));
  await firstOf(game, CmdCode.SuperFactoryPlunder, raids);
};
