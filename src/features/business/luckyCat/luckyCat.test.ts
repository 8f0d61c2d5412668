/*
 * Plays a lucky cat's life in the headless client against the local server: purchase, daily
 * reward, bells, and the highest level. The top-level setup starts one game and unlocks the shop,
 * and the first four tests share it. They depend on their order: the first buys the cat and leaves
 * the shop's view open, and the later ones go on with its level, food and clock. The last test
 * checks `previewCatLevel` alone, with its own rows.
 */
import { expect, it } from 'vitest';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { totalIncome } from '#features/business/building/world/buildings';
import type { IndustryScene } from '#features/business/industry/createRoomClass';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { buildSettings } from '#framework/config/buildSettings';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon } from '#world/testing/past';
import { LuckyCatProxy } from './LuckyCatProxy';
import { previewCatLevel } from './LuckyCatRules';
import { catIn } from './world/cats';

const [BOUTIQUE, FISH, CARD] = [1, 211411, 200011];
const MINUTE = 60_000;

const { world, player } = await startTestGame((world) => {
  Object.assign(world.options, { sandboxKey: 'key' });
  advanceToMondayNoon(world);
});
Object.assign(buildSettings, { sandboxKey: 'key' });
await BuildingProxy.re.sendUnlockIndustry(BOUTIQUE);
await driver.sees('BuildingBuySucDialog');
await driver.closeView('BuildingBuySucDialog');

/**
 * Call this only after the first test has bought the cat, since the `!` hides a missing record.
 */
const cat = () => LuckyCatProxy.re.getLuckyCatVO(BOUTIQUE)!;
/**
 * The sync must follow the clock's move, so that client checks such as `canDailyReward` see the
 * new time.
 */
async function pass(ms: number): Promise<void> {
  world.clock.advance(ms);
  await syncServerTime();
}
/** Income per minute on the client. Also checks that the local server computes the same. */
function income(): number {
  const client = FightUtil.getBuildingTotalDollarProfit();
  expect(totalIncome(player)).toBe(client);
  return client;
}

it("gives the announced reward and raises a shop's income as soon as the player buys a lucky cat", async () => {
  expect(income()).toBe(600);
  await driver.open('IndustryMain', [BOUTIQUE]);
  await driver.tap('btnLuckyCat');
  await driver.sees('LuckyCatUnlock');
  // Read before the purchase, because the offer closes itself when the cat arrives.
  const announced = await driver.text('LuckyCatUnlock/listReward');
  await driver.tap('btnBuy');
  await driver.sees('ItemRewardDialog');
  await driver.settle();
  expect((await driver.text('ItemRewardDialog')).split('\n')).toContain(announced);
  expect(cat().catLevel).toBe(1);
  expect(income()).toBe(800);
  expect(ownedCount(player, FISH)).toBe(26);
  await driver.closeView('ItemRewardDialog');
  // The next tests tap and inspect this view, so it must be on top again.
  expect(driver.views().at(-1)).toBe('IndustryMain');
});

it("gives the lucky cat's daily reward only once a day", async () => {
  await driver.tap('btnLuckyCat');
  await driver.sees('LuckyCatConsecrate');
  const gifts: number[] = [];
  // The first round finds the reward due, the second comes on the same day and gets nothing, and
  // the third comes a day later.
  for (const wait of [0, 0, 24 * 60 * MINUTE]) {
    await pass(wait);
    const before = ownedCount(player, FISH);
    if (cat().canDailyReward()) {
      await driver.tap('imgCat');
      await driver.sees('ItemRewardDialog');
      await driver.closeView('ItemRewardDialog');
    }
    gifts.push(ownedCount(player, FISH) - before);
  }
  expect(gifts).toEqual([6, 0, 6]);
  await driver.tap('btnLevelUp');
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  const roses = IndustryProxy.re.getIndustryEffect(BOUTIQUE) / 10_000;
  // The food was 26 after the purchase, and two gifts of 6 make 38. The level-up leaves 28, a net
  // loss of 10 after its cost and reward.
  expect([cat().catLevel, ownedCount(player, FISH), income()]).toEqual([2, 28, 900 * (1 + roses)]);
  await driver.closeView('LuckyCatConsecrate');
});

it('adds a bell to the shop every ten minutes, up to five', async () => {
  const { boxClick } = ViewMgr.it.getMediator('IndustryMain')!.ui.panel.getChildAt(0) as IndustryScene;
  const bells = () => boxClick.children.filter(({ name }) => name.startsWith('Bell'));
  await driver.until(() => bells().length === 5);
  const before = ownedCount(player, FISH);
  bells()[0]!.event('click');
  await driver.sees('LuckyCatGetBell');
  // One tap empties the whole list, and the 15 pieces of food are the reward for all five bells
  // together.
  expect([ownedCount(player, FISH) - before, bells()]).toEqual([15, []]);
  await driver.closeView('LuckyCatGetBell');
  // 21 minutes hold two full waits of ten minutes, hence two new bells.
  await pass(21 * MINUTE);
  await driver.until(() => bells().length === 2);
});

it('gives income cards instead of food if the cat has the highest level', async () => {
  // Changes the cat on the local server directly, so this line leaves the client's `LuckyCatVO` as
  // it was.
  Object.assign(catIn(player, BOUTIQUE)!, { level: 20, bells: [] });
  await pass(24 * 60 * MINUTE);
  const [food, cards] = [ownedCount(player, FISH), ownedCount(player, CARD)];
  await LuckyCatProxy.re.sendBuildingDailyReward(BOUTIQUE);
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  // The bells stay empty although a day has passed, since a cat at the highest level drops none.
  expect([ownedCount(player, FISH) - food, ownedCount(player, CARD) - cards, catIn(player, BOUTIQUE)!.bells]).toEqual([
    0,
    5,
    [],
  ]);
});

it.each([
  [0, 1],
  [15, 1],
  [16, 2],
  [35, 2],
  [36, 4],
  [99_999, 4],
])('previews that %i pieces of food bring a new cat to level %i', (food, level) => {
  // The preview skips the first cost. With 16, paying 15 leaves 1 and reaches level 2, but 20 more
  // is too much. With 36, paying 15 and 20 leaves 1, and the final cost of 0 lets it run on to
  // level 4.
  const levels = [10, 15, 20, 0].map((costCount) => ({ costCount }));
  expect(previewCatLevel(levels, food)).toBe(level);
});
