import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { FightProxy } from '#features/story/battle/FightProxy';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { talentsOf } from '#world/kit/partners';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { ClimbingProxy } from './ClimbingProxy';
import { ClimbingVO } from './ClimbingVO';

const OPENS = 66;

const { world, player } = await startTestGame((one) => {
  advanceToMondayNoon(one, OPENS);
  setStartLevel(one, 30);
});
const { re } = ClimbingProxy;
const tower = (): ClimbingVO => re.getClimbingVO()!;
const climb = (floor: number): Promise<unknown> => re.sendClimbing(tower().activity.activityId, floor);
const hasIcon = (): boolean => MainCityIconCustomChecker.isShowIcon({ refId: eOpenRefId.climbing });

function setLineUpSize(count: number): void {
  for (const [i, talent] of talentsOf(player).entries()) Object.assign(talent, { onBattle: i < count });
}

/** Walks to the next floor. The clock advances in steps, because each section of the stairs is a separate animation. */
async function walkToNextFloor(): Promise<void> {
  await driver.tap('btnGoto');
  for (let turn = 0; turn < 4; turn++) await driver.advance(250);
}

async function challenge(): Promise<void> {
  await driver.tap('btnChallenge');
  await driver.sees('FightView');
  await driver.tap('skipBtn');
}

it.each([
  [0, []],
  [1, [1]],
  [4, [3, 1]],
  [8, [3, 4, 1]],
  [11, [3, 4, 4]],
])('groups %i tower floors into storeys with %j floors', (count, sizes) => {
  const floors = Array.from({ length: count }, (_, i) => ({ refId: i + 1, monsterRefId: 0, reward: '', title: '' }));
  expect(Object.assign(new ClimbingVO(), { floors }).storeys.map(({ length }) => length)).toEqual(sizes);
});

it('completes a floor of the tower after the player has won the battle there', async () => {
  await driver.open('ClimbingMainView');
  await driver.settle();
  await walkToNextFloor();
  expect(tower().curMaxRefId).toBe(0);
  await challenge();
  await driver.sees('FightWinView');
  await waitForText('lbDesc', '更上一层楼!');
  await driver.tap('btnOK');
  await driver.sees('ClimbingMainView');
  expect(tower().rewardIds).toEqual([1]);
});

it('refuses all tower floors except the next one', async () => {
  await expect(climb(1)).rejects.toBeDefined();
  await expect(climb(3)).rejects.toBeDefined();
  expect(tower().rewardIds).toEqual([1]);
});

it('allows another attempt after a lost battle in the tower', async () => {
  const fights = vi.spyOn(FightProxy.re, 'playReport').mockResolvedValue(true);
  for (const { monsterRefId, refId } of tower().floors.slice(1, -2)) {
    await climb(refId);
    if (!monsterRefId) await closeRewardDialog();
  }
  fights.mockRestore();
  await walkToNextFloor();
  setLineUpSize(1);
  await challenge();
  await driver.sees('FightLoseView');
  await driver.closeView('FightLoseView');
  expect([tower().curMaxRefId, hasIcon()]).toEqual([13, true]);

  setLineUpSize(10);
  await challenge();
  await driver.sees('FightWinView');
  await driver.tap('btnOK');
  await driver.sees('ClimbingMainView');
  await walkToNextFloor();
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnReward');
  await closeRewardDialog();
  expect(ownedCount(player, DIAMONDS) - before).toBe(150);
  expect([tower().isClearance(), tower().isAllTreasureReward(), hasIcon()]).toEqual([true, true, false]);
  expect(RPMgr.isShow(getIconRPPath(eOpenRefId.climbing))).toBe(false);
});

it('closes the tower view when the play phase ends', async () => {
  expect(driver.views()).toContain('ClimbingMainView');
  re.records.keep(tower().activity.activityId, { rewardIds: [1] });
  expect(hasIcon()).toBe(true);
  await skipToMidnight(world, 11);
  await driver.until(() => !driver.views().includes('ClimbingMainView'));
  expect([tower().activity.isOver, hasIcon()]).toEqual([true, false]);
  await skipToMidnight(world);
  expect(re.getClimbingVO()).toBeUndefined();
});
