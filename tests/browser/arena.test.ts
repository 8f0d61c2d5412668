import { afterAll, beforeAll, expect, it } from 'vitest';
import { DAY } from '../../world/Clock';
import { placeOf, placesAround } from '../../world/kit/arena';
import { owned } from '../../world/kit/goods';
import type { Player } from '../../world/Player';
import { beginAt, beginAtNoon } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import type { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';
import { skipFight } from './skipFight';
import { resources, visit } from './visit';

const COIN = 100027;

let world: World;
let game: BrowserDriver;
let player: Player;
beforeAll(async () => {
  world = await startWorld({ port: 0, resources });
  beginAtNoon(world);
  beginAt(world, 20);
  game = await visit(undefined, { address: world.url });
  await enter(game, 'mila');
  await toCity(game);
  player = [...world.online()][0]!;
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

const sees = (view: string): Promise<void> =>
  expect.poll(async () => (await game.views()).at(-1), { timeout: 30_000 }).toBe(view);
const reads = (control: string, text: string): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toBe(text);

it('argues her way up from the last place, and watches it again', async () => {
  await game.tap('btnMainCity');
  await game.settle();
  await game.scroll('mainPanel', -250, 0);
  await game.tap('boxArena');
  await reads('lbMyRank', '第300名');
  await game.settle();
  await game.tap('listEnemy/0/imgBattle');
  await skipFight(game, 'ArenaSucDialog');
  const place = placeOf(player);
  await game.tap('btnOK');
  await sees('ArenaMainDialog');
  await reads('lbMyRank', `第${place}名`);
  // Whom she talked out of it sits on hers.
  expect([place < 300, placesAround(player)[299]! < 0]).toEqual([true, true]);

  await game.tap('btnWarReport');
  await game.tap('listResult/0/btnPlayback');
  await skipFight(game, 'ArenaWarreportDialog');
});

it('finds what her seat earned when she comes back', async () => {
  await game.page.goto('about:blank');
  await expect.poll(() => player.isOnline).toBe(false);
  world.clock.leap(2 * DAY);
  await game.page.goBack();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, 'mila');
  await toCity(game);
  await game.open('ArenaMainDialog');
  const before = owned(player, COIN);
  await game.settle();
  const waiting = Number(await game.text('labCur'));
  await game.tap('btnTake');
  await sees('ItemRewardDialog');
  expect([waiting >= 240, owned(player, COIN) - before, game.errors]).toEqual([true, waiting, []]);
});
