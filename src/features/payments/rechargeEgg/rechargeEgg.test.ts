import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { DyRechargeEggProxy } from './DyRechargeEggProxy';
import { canDrawEgg, eggBonus, formatEggFactor, RechargeEggState } from './RechargeEggRules';

const DAY = 86_400_000;
const refId = eOpenRefId.rechargeEgg;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 12);
  setStartLevel(world, 11);
});
const { re } = DyRechargeEggProxy;
const nest = () => re.records.get()!;
const isLit = (): boolean => RPMgr.isShow(`RP_${refId}`);

it('calculates the bonus of a payment and rounds it down', () => {
  const rates = [10_000, 12_000, 12_500, 15_000];
  expect(rates.map((rate) => eggBonus(648, rate))).toEqual([0, 129, 162, 324]);
  expect(formatEggFactor(15_000)).toBe('1.5');
});

it.each([
  ['10', 9, true],
  ['3', 2, true],
  ['3', 3, false],
  ['', 3, true],
])('allows another egg with limit "%s" after %i drawn eggs: %s', (most, lotteryCount, can) => {
  expect(canDrawEgg({ state: RechargeEggState.notLottery, curBallIds: [0, 0, 0, 4], lotteryCount }, most)).toBe(can);
});

it('grants the bonus of a drawn egg only once, after a payment', async () => {
  await driver.open('WelfareRechargeEggView');
  await driver.settle();
  expect([nest().curBallIds.length, isLit()]).toEqual([10, true]);
  await driver.tap('btnAction');
  await driver.settle();
  const egg = re.eggOf(nest().curBallId)!;
  expect([nest().curBallIds.filter((id) => id === 0).length, nest().lotteryCount, isLit()]).toEqual([1, 1, false]);
  expect(await driver.text('boxLog')).toBe(`${player.record.nickname}\n抽到了\n${formatEggFactor(egg.rate)}倍`);
  await expect(re.requestRechargeEggLottery()).rejects.toBeDefined();
  await expect(re.requestRechargeEggTake()).rejects.toBeDefined();
  simulatePayment(player, 2);
  simulatePayment(player, 2);
  await driver.settle();
  const bonus = eggBonus(300, egg.rate);
  expect([await driver.text('txtRewardNum'), isLit()]).toEqual([`${bonus}`, true]);
  await expect(re.requestRechargeEggChange()).rejects.toBeDefined();
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnAction');
  await closeRewardDialog();
  await expect(re.requestRechargeEggTake()).rejects.toBeDefined();
  expect([ownedCount(player, DIAMONDS) - before, nest().lotteryCount]).toEqual([bonus, 1]);
});

it('raises the price of new egg nests and limits their number', async () => {
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  const prices: number[] = [];
  for (let change = 0; change < 4; change++) {
    const before = ownedCount(player, DIAMONDS);
    await re.requestRechargeEggChange();
    prices.push(before - ownedCount(player, DIAMONDS));
  }
  expect([prices, nest().lotteryCount, nest().curBallIds.includes(0)]).toEqual([[0, 0, 50, 100], 0, false]);
  await expect(re.requestRechargeEggChange()).rejects.toBeDefined();
});

it('removes the icon of the egg activity when the activity ends', async () => {
  expect([MainCityIconCustomChecker.isShowIcon({ refId }), isLit()]).toEqual([true, true]);
  world.clock.leap(2 * DAY);
  await driver.until(() => !driver.views().includes('WelfareRechargeEggView'));
  await driver.settle();
  expect([MainCityIconCustomChecker.isShowIcon({ refId }), isLit()]).toEqual([false, false]);
});
