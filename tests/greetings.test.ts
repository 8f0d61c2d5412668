import { expect, it, vi } from 'vitest';
import { RefLoader } from '#data/ref/RefLoader';
import { openStory } from '#features/story/mainline/ways';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { noticesOf } from '#world/http/notices';
import { grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { logInAgain } from './driver/enter';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';

const DAY = 86_400_000;
const MERCHANT = 'LimitCaravanView';
const [DIAMONDS, THREAD, BRICKS] = [100002, 200067, 200002];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 10);
  // Enable adverts, but no notices: calling `noticesOf` first keeps the option `notices` from publishing any.
  noticesOf(world, '');
  Object.assign(world.options, { notices: true });
  // Start on the fifth day, when the clothing sale begins.
  world.store.data.openTime = world.clock.now() - 4 * DAY;
});
const top = (): string | undefined => driver.views().at(-1);

/**
 * Logs in again and returns the titles of the activity adverts that open. In the advert for the clothing sale, chooses
 * not to see it again.
 */
async function collectAdverts(): Promise<string[]> {
  GameMgr.it.forceExitGame();
  await driver.settle();
  await logInAgain(driver);
  const seen: string[] = [];
  while (seen.length === 0 || top() !== 'MainCityView') {
    await driver.advance(200);
    if (top() !== 'ActivityPumpDialog') continue;
    seen.push(await driver.text('ActivityPumpDialog/lbTitle'));
    if (seen.at(-1) === '衣裳特卖') await driver.tap('ActivityPumpDialog/boxSelect');
    await driver.tap('ActivityPumpDialog/btnClose');
  }
  return seen;
}

it('shows each activity advert once per login unless the player opted out', async () => {
  expect(await collectAdverts()).toEqual(['衣裳特卖', '招募任务']);
  expect(await collectAdverts()).toEqual(['招募任务']);
});

it.each([
  ["the server's response", SocketMgr.it, 'send'],
  ['its design tables', RefLoader.it, 'loadSingleRef'],
] as const)('delays popups while the story view is loading and waits for %s', async (_, source, method) => {
  await driver.until(() => ViewMgr.it.isOnStreet);
  const slow = vi.spyOn(source as any, method);
  const way = openStory();
  await vi.waitFor(() => expect(slow).toHaveBeenCalled());
  const greet = vi.fn();
  whenOnStreet(greet);
  await way;
  await driver.sees('MainlineChapterView');
  expect(greet).not.toHaveBeenCalled();
  await driver.closeView('MainlineChapterView');
  await driver.settle();
  expect(greet).toHaveBeenCalledOnce();
  slow.mockRestore();
});

it.each([
  [
    'the level-up dialog',
    'IdentityPromoteDialog',
    () => driver.answer(CmdCode.LevelUpBc, { oldLevel: 1, newLevel: 2 }),
  ],
  [
    'the reward of a purchase',
    'ItemRewardDialog',
    () => driver.answer(CmdCode.VipChargeGiftBc, { reward: [{ itemRefId: DIAMONDS, count: 1 }] }),
  ],
])('shows %s above a view that is just opening, not below it', async (_, dialog, tell) => {
  for (const before of [['MainCityView'], ['MainCityView', 'BagView']]) {
    if (before.length > 1) await driver.open('BagView');
    const way = openStory();
    tell();
    await way;
    await driver.sees(dialog);
    expect(driver.views()).toEqual([...before, 'MainlineChapterView', dialog]);
    for (const view of driver.views().slice(1).reverse()) await driver.closeView(view);
  }
});

it("stops selling a merchant's pack when its purchase limit is reached", async () => {
  world.clock.leap(4 * DAY);
  await driver.until(() => {
    // Close other popups: the merchant's view opens only when no other view covers the main city.
    if (top() !== 'MainCityView' && top() !== MERCHANT) ViewMgr.it.pop();
    return top() === MERCHANT;
  });
  grant(player, [{ id: DIAMONDS, count: 500 }]);
  await driver.settle();
  const before = ownedCount(player, DIAMONDS);
  for (const left of ['限购 1/2', '限购 0/2']) {
    await driver.tap('LimitCaravanView/btnBuy');
    await driver.tap('btnConfirm');
    await driver.until(() => top() === 'ItemRewardDialog');
    await driver.closeView('ItemRewardDialog');
    expect(await driver.text('LimitCaravanView/lbLimit')).toBe(left);
  }
  expect([before - ownedCount(player, DIAMONDS), ownedCount(player, THREAD)]).toEqual([120, 100]);
  await expect(driver.tap('LimitCaravanView/btnBuy')).rejects.toBeDefined();
});

it('delivers a pack that the player bought from the merchant for real money', async () => {
  const sale = { payType: CmdPayType.TravelMerchantGift, productId: 1006, param: '12' };
  const bricks = ownedCount(player, BRICKS);
  world.events.emit('paid', player, { ...sale, price: 6, time: 0 });
  await driver.until(() => top() === 'ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.tap('LimitCaravanView/btnRight');
  expect(await driver.text('LimitCaravanView/lbLimit')).toBe('限购 0/1');
  expect(ownedCount(player, BRICKS) - bricks).toBe(60);
  world.clock.leap(3 * DAY);
  await driver.until(() => !driver.views().includes('LimitCaravanView'));
});
