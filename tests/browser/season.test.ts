import { afterAll, beforeAll, expect, it } from 'vitest';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

let world: World;
let sara: TestPlayer;
beforeAll(async () => {
  // Needs a server of its own, since the test moves the clock by two weeks.
  world = await startTestWorld({ sandboxKey: process.env.VITE_SANDBOX_KEY, resources });
  world.events.prependListener('created', ({ record }) => {
    record.level = 8;
  });
  sara = await openGamePage({ address: world.url });
});
afterAll(async () => {
  await sara?.close();
  await world?.close();
});

/** Moves the clock to noon of the given day. The server opened on day 1. */
function moveToDay(day: number): void {
  const { clock, store } = world;
  clock.leap(store.data.openTime + (day - 1) * DAY - clock.now());
}

it('lists the player in the earnings ranking once a shop earns money', async () => {
  await sara.enters('sara');
  await sara.open('WelfareDialog');
  await sara.wins('listItem/0');
  await sara.wins('WelfareType3', 'btnGet');
  await returnToCity(sara);

  moveToDay(2);
  await sara.sees('LimitCaravanView');
  await returnToCity(sara);
  await sara.taps('uiRolling', 'list/0');
  await sara.reads('own/lbPlace', '-');
  await returnToCity(sara);
  await sara.taps('viewTask', 'btnGO', 'btnBuild', 'btnOK');
  await returnToCity(sara);
  await sara.taps('uiRolling', 'list/0');
  world.clock.leap(6 * HOUR);
  await sara.advance(20_000);
  await sara.finds('own/lbPlace', /^\d+$/);
});

it('unlocks the paid rewards when the player buys the season pass', async () => {
  await returnToCity(sara);
  await sara.open('EasyPassView', []);
  await sara.wins('btnBuy', 'EasyPassBuyPassView/btnBuy', 'btnConfirm');
  await sara.wins('btnTakeReward');
  await sara.wins('btnBuy', 'EasyPassBuyLevelView/btnOK');
  await sara.taps('listTab/1');
  await sara.reads('txtLevel', 'LV2');
});

it('pays the reward for the final rank in the earnings ranking', async () => {
  moveToDay(6);
  await returnToCity(sara);
  const [player] = world.online();
  recordAction(player!, 'earn', 10 ** 12);
  moveToDay(7);
  await returnToCity(sara);
  await sara.taps('uiRolling', 'list/0', 'imgRankReward');
  const before = ownedCount(player!, DIAMONDS);
  await sara.wins('list/0/btnTake');
  expect(ownedCount(player!, DIAMONDS) - before).toBe(200);
  expect(await sara.skin('list/0/imgDone')).toBe('ui/kit/done.png');
});

it('starts a new season pass after two weeks', async () => {
  moveToDay(15);
  await returnToCity(sara);
  await sara.open('EasyPassView', [1]);
  await sara.reads('txtLevel', 'LV1');
  expect(await sara.text('btnBuy')).toBe('解锁进阶 ¥68');
  expect(sara.errors).toEqual([]);
});
