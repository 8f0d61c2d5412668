import { afterAll, beforeAll, expect, it } from 'vitest';
import { arenaRanking, arenaRankOf } from '#features/contests/arena/world/arenaKit';
import { DAY } from '#world/Clock';
import { ownedCount } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { logInAgain } from '../driver/enter';
import { returnToCity } from '../driver/returnToCity';
import { skipFight } from './skipFight';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const COIN = 100027;

let world: World;
let mila: TestPlayer;
let player: Player;
beforeAll(async () => {
  world = await startTestWorld({ resources });
  setStartLevel(world, 20);
  mila = await openGamePage({ address: world.url });
  await mila.enters('mila');
  player = [...world.online()][0]!;
});
afterAll(async () => {
  await mila?.close();
  await world?.close();
});

it("raises the player's rank after a win and replays the match", async () => {
  await mila.tap('btnMainCity');
  await mila.settle();
  await mila.scroll('mainPanel', -300, 0);
  await mila.tap('boxArena');
  await mila.reads('lbMyRank', '第300名');
  await mila.settle();
  await mila.tap('listEnemy/0/imgBattle');
  await skipFight(mila, 'ArenaSucDialog');
  const place = arenaRankOf(player);
  await mila.tap('btnOK');
  await mila.sees('ArenaMainDialog');
  await mila.reads('lbMyRank', `第${place}名`);
  // The defeated opponent now has rank 300, the player's former rank. Generated opponents have negative ids.
  expect([place < 300, arenaRanking(player)[299]! < 0]).toEqual([true, true]);

  await mila.tap('btnWarReport');
  await mila.tap('listResult/0/btnPlayback');
  await skipFight(mila, 'ArenaWarreportDialog');
});

it('pays the arena rewards that accumulated while the player was offline', async () => {
  await mila.page.goto('about:blank');
  await expect.poll(() => player.isOnline).toBe(false);
  world.clock.leap(2 * DAY);
  await mila.page.goBack();
  await mila.page.waitForFunction(() => window.driver);
  await logInAgain(mila, 'mila');
  await returnToCity(mila);
  await mila.open('ArenaMainDialog');
  const before = ownedCount(player, COIN);
  await mila.settle();
  const waiting = Number(await mila.text('labCur'));
  await mila.tap('btnTake');
  await mila.sees('ItemRewardDialog');
  expect([waiting >= 240, ownedCount(player, COIN) - before, mila.errors]).toEqual([true, waiting, []]);
});
