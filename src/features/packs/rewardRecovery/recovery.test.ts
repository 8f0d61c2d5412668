/*
 * Plays absences of different lengths against the game world, claims the rewards through the
 * dialog, and checks the heights of list entries.
 */
import { expect, it } from 'vitest';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { RewardRecoveryProxy } from './RewardRecoveryProxy';
import { RewardRecoveryUtils } from './RewardRecoveryUtils';

const DAY = 86_400_000;
const { world, player } = await startTestGame((world) => setStartLevel(world, 15));
const { re } = RewardRecoveryProxy;

const isShown = (): boolean => MainCityIconCustomChecker.isShowIcon({ refId: eOpenRefId.rewardRecovery });

/** Advances the clock while the player is offline, and then logs the player in. */
function logInAfterDays(days: number): Promise<unknown> {
  // The clock has to move first: the handler of 'entered' compares the new day with the last day
  // online, and the request then reads what it recorded.
  world.clock.ahead += days * DAY;
  world.events.emit('entered', player);
  return re.sendRewardRecoveryInfo();
}

it('lets the player claim the rewards of up to three missed days once', async () => {
  // The player was last online the day before, so no full day lies between the two logins.
  await logInAfterDays(1);
  expect([re.days, isShown()]).toEqual([0, false]);

  // Seven full days lie between these logins, but only the last three count.
  await logInAfterDays(8);
  expect([re.days, isShown()]).toEqual([3, true]);
  const diamonds = re.listReward
    .flatMap(({ rewards }) => rewards)
    .filter(({ itemRefId }) => itemRefId === DIAMONDS)
    .reduce((sum, { count }) => sum + Number(count), 0);
  const before = ownedCount(player, DIAMONDS);
  await driver.open('RewardRecoveryDialog');
  await driver.tap('btnTake');
  await driver.until(() => !driver.views().includes('RewardRecoveryDialog'));
  expect(diamonds).toBeGreaterThan(0);
  expect(ownedCount(player, DIAMONDS)).toBe(before + diamonds);
  // The claim has already emptied the proxy, so only a new request proves that the server has
  // deleted the days too.
  await re.sendRewardRecoveryInfo();
  expect([re.days, isShown()]).toEqual([0, false]);
});

// Up to five rewards share one line: 70.4 + 100.8 = 171.2. Seven need a second line.
it.each([
  [1, 171.2],
  [5, 171.2],
  [7, 272],
])('calculates the height of an entry with %i missed rewards: %d pixels', (rewards, height) => {
  expect(RewardRecoveryUtils.calcRewardRecoveryItemHeight(rewards)).toBeCloseTo(height);
});
