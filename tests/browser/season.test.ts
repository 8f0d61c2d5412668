import { afterAll, beforeAll, expect, it } from 'vitest';
import { DAY, HOUR } from '../../world/Clock';
import { DIAMONDS, owned } from '../../world/kit/goods';
import { happened } from '../../world/kit/happened';
import { beginAtNoon } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import type { BrowserDriver } from '../driver/browser';
import { enter } from '../driver/enter';
import { toCity } from '../driver/toCity';
import { newPage, resources, visit } from './visit';

let world: World;
let game: BrowserDriver;
beforeAll(async () => {
  // Two weeks go by, which nobody else may live through.
  world = await startWorld({ port: 0, sandboxKey: process.env.VITE_SANDBOX_KEY, resources });
  beginAtNoon(world);
  world.events.prependListener('created', ({ record }) => {
    record.level = 8;
  });
  game = await visit(await newPage(), { address: world.url });
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

/** One after the other, each when it stands still. */
async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.place(control);
    await game.settle();
    await game.tap(control);
  }
}

const sees = (view: string): Promise<void> => expect.poll(() => game.views(), { timeout: 30_000 }).toContain(view);

const reads = (control: string, text: RegExp): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toMatch(text);

/** Taps, until she sees what she won by it. */
async function win(...controls: string[]): Promise<void> {
  await tap(...controls);
  await sees('ItemRewardDialog');
  await game.closeView('ItemRewardDialog');
}

/** To noon of a later day of the world. */
function toDay(day: number): void {
  const { clock, store } = world;
  clock.leap(store.data.openTime + (day - 1) * DAY - clock.now());
}

it('signs in, meets the merchant, opens a shop, and rises among her neighbours', async () => {
  await enter(game, 'sara');
  await toCity(game);
  await game.open('WelfareDialog');
  await win('listItem/0');
  await win('WelfareType3', 'btnGet');
  await toCity(game);

  toDay(2);
  await sees('LimitCaravanView');
  await toCity(game);
  await tap('uiRolling', 'list/0');
  await reads('own/lbPlace', /^-$/);
  await toCity(game);
  await tap('viewTask', 'btnGO', 'btnBuild', 'btnOK');
  await toCity(game);
  await tap('uiRolling', 'list/0');
  world.clock.leap(6 * HOUR);
  await game.advance(20_000);
  await reads('own/lbPlace', /^\d+$/);
});

it('buys the pass, takes all that it brings, and a level more', async () => {
  await toCity(game);
  await game.open('EasyPassView', []);
  await win('btnBuy', 'EasyPassBuyPassView/btnBuy', 'btnConfirm');
  await win('btnTakeReward');
  await win('btnBuy', 'EasyPassBuyLevelView/btnOK');
  await tap('listTab/1');
  await reads('txtLevel', /^LV2$/);
});

it('is paid for her place once', async () => {
  toDay(6);
  await toCity(game);
  const [player] = world.online();
  happened(player!, 'earn', 10 ** 12);
  toDay(7);
  await toCity(game);
  await tap('uiRolling', 'list/0', 'imgRankReward');
  const before = owned(player!, DIAMONDS);
  await win('list/0/btnTake');
  expect(owned(player!, DIAMONDS) - before).toBe(200);
  expect(await game.skin('list/0/imgDone')).toBe('ui/kit/done.png');
});

it('finds a new pass after two weeks', async () => {
  toDay(15);
  await toCity(game);
  await game.open('EasyPassView', [1]);
  await reads('txtLevel', /^LV1$/);
  expect(await game.text('btnBuy')).toBe('解锁进阶 ¥68');
  expect(game.errors).toEqual([]);
});
