import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { calendar } from '#world/kit/calendar';
import { grant, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { GrowFundProxy } from './GrowFundProxy';
import { FUND_WITH_FREE_REWARDS, FundRowState, fundRowState, unlockedFundPages } from './GrowFundRules';

const { notBought, ahead, ready, taken, freeTaken, paidLeft } = FundRowState;
const DIAMONDS = 100002;
const RENOWN = 100004;
const LEVELS = 1;

it.each([
  ['fund not bought', {}, 0, notBought],
  ['free reward can be claimed', {}, 2, ready],
  ['free reward already claimed', { freeReceivedId: [1] }, 2, freeTaken],
  ['goal not reached', { progress: 9 }, 2, ahead],
  ['fund bought and goal reached', { buy: true }, 2, ready],
  ['fund bought after the free reward was claimed', { buy: true, freeReceivedId: [1] }, 2, paidLeft],
  ['free and paid reward already claimed', { buy: true, freeReceivedId: [1], receivedId: [1] }, 2, taken],
])("detects whether a growth fund's reward can be claimed: %s", (_, fund, rewardType, expected) => {
  const whole = { buy: false, progress: 10, receivedId: [], freeReceivedId: [], ...fund };
  expect(fundRowState(whole, { refId: 1, count: 10 }, rewardType)).toBe(expected);
});

it('unlocks all finished pages of a growth fund and the next one', () => {
  const offered = (...over: boolean[]) => unlockedFundPages(over, (isOver) => isOver).length;
  expect([offered(false, false), offered(true, false, false), offered(true, true)]).toEqual([1, 2, 2]);
});

const { player } = await startTestGame((world) => setStartLevel(world, 17));
const { re } = GrowFundProxy;
const states = () => re.getPageListData(page).map(({ state }) => state);
const page = re.getActivityIdsByType(LEVELS)[0]!;
const buy = (): void => simulatePayment(player, 12801, CmdPayType.DynamicGrowFund, '1');
async function returnToFundView(): Promise<void> {
  await driver.settle();
  for (let top = driver.views().at(-1)!; top !== 'GrowFundView'; top = driver.views().at(-1)!) {
    await driver.closeView(top);
    await driver.settle();
  }
}

it('says that a growth fund must be bought if it has no free rewards', async () => {
  const row = re.getTypeRefById(page)!;
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  Object.assign(row, { rewardType: 0 });
  await driver.open('GrowFundView');
  for (const step of [0, 5]) await driver.tap(`listReward/${step}/btnReceive`).catch(() => {});
  expect([states()[5], tips.mock.calls]).toEqual([notBought, [[Language.p436]]]);
  Object.assign(row, { rewardType: FUND_WITH_FREE_REWARDS });
  tips.mockRestore();
  await driver.closeView('GrowFundView');
});

it('sorts the goals of a growth fund by id, not by their order in the table', () => {
  const numbers = () => re.getPageListData(page).map((step) => step.getRefId());
  const before = numbers();
  (re.getTaskRefs(page) as unknown[]).reverse();
  expect(numbers()).toEqual(before);
});

it('grants the paid reward of a growth fund after the free one was claimed', async () => {
  await driver.open('GrowFundView');
  expect(states()).toEqual([ready, ready, ready, ready, ready, ahead]);
  await driver.tap('listReward/0/btnReceive');
  await driver.until(() => driver.views().includes('ItemRewardExtraDialog'));
  expect(states()[0]).toBe(freeTaken);
  buy();
  await driver.until(() => states()[0] === paidLeft);
  await returnToFundView();
  const before = ItemProxy.re.getCount(DIAMONDS);
  await driver.tap('listReward/0/btnReceive');
  await driver.until(() => states()[0] === taken);
  expect(ItemProxy.re.getCount(DIAMONDS) - before).toBe(300);
  await expect(re.sendDynamicGrowFundReward(page, 101)).rejects.toBeDefined();
});

it('unlocks the next page of a growth fund when all rewards are claimed', async () => {
  expect(re.getActivityIdsByType(LEVELS)).toHaveLength(1);
  grant(player, [{ id: RENOWN, count: 900 }]);
  await driver.until(() => states().at(-1) === ready);
  await re.sendDynamicGrowFundOnceReward(page, 0);
  expect(states().every((state) => state === taken)).toBe(true);
  expect(re.getActivityIdsByType(LEVELS)).toHaveLength(2);
});

it.each([
  ['twice', calendar.lines],
  ['after the activity has ended', []],
])('refunds a growth fund in diamonds if it is paid %s', (_, lines) => {
  const [before, running] = [ownedCount(player, DIAMONDS), calendar.lines];
  calendar.lines = lines;
  buy();
  calendar.lines = running;
  expect(ownedCount(player, DIAMONDS) - before).toBe(680);
});
