import { expect, it } from 'vitest';
import { CyclicityActivityProxy } from '#features/activities/fair/CyclicityActivityProxy';
import { TravelMerchantProxy } from '#features/activities/travelMerchant/TravelMerchantProxy';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';

const [BRICKS, SILK, DIAMONDS] = [200002, 200068, 100002];
/** Products of the fairs' investment plans, by season. */
const PLANS = [11301, 11302] as const;

/** Test game on a day on which two activities, the travelling merchant and the fair, both run their second season. */
const { player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 22);
  setStartLevel(world, 15);
});

it("sells the new goods of the travelling merchant's second season", async () => {
  const { re } = TravelMerchantProxy;
  await driver.until(() => re.gifts.length > 0);
  expect(re.gifts.map(({ name }) => name)).toEqual(['海贝绣线', '远帆行囊']);
  const before = ownedCount(player, BRICKS);
  simulatePayment(player, 1006, CmdPayType.TravelMerchantGift, '12');
  await closeRewardDialog();
  expect([ownedCount(player, BRICKS) - before, re.gifts.map((gift) => re.leftOf(gift))]).toEqual([60, [2, 0]]);
});

it("delivers the first fair's plan if its payment arrives during the second fair", async () => {
  await driver.until(() => CyclicityActivityProxy.re.info?.isKnown === true);
  const before = ownedCount(player, DIAMONDS);
  simulatePayment(player, PLANS[0], CmdPayType.CyclicityActivityInvestmentType);
  await closeRewardDialog();
  // 300 diamonds for buying the plan, and the diamonds of all seven days
  expect([ownedCount(player, DIAMONDS) - before, CyclicityActivityProxy.re.info?.buyInvestment]).toEqual([780, false]);
});

it("opens the fair's second season with its own title, shop and investment plan", async () => {
  const { re } = CyclicityActivityProxy;
  await driver.open('CyclicityMainView');
  await driver.settle();
  expect([re.activity?.title, re.goods.every(({ refId }) => refId > 20)]).toEqual(['海棠集市', true]);
  const before = ownedCount(player, SILK);
  simulatePayment(player, PLANS[1], CmdPayType.CyclicityActivityInvestmentType);
  await closeRewardDialog();
  expect([ownedCount(player, SILK) - before, re.info?.buyInvestment]).toEqual([30, true]);
});
