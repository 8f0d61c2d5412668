import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DyActivityUtils } from '#features/activities/activity/DyActivityUtils';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { GlazedPagodaViewUI } from '#ui/glazedPagoda/GlazedPagodaView';
import { DAY, HOUR } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { GlazedPagodaProxy } from './GlazedPagodaProxy';
import { rollSteps } from './rollSteps';

const { itemId: BELL } = GlazedPagodaProxy;
const { player, world } = await startTestGame((world) => {
  advanceToMondayNoon(world, 82);
  setStartLevel(world, 27);
});
const { re } = GlazedPagodaProxy;
const pagoda = () => re.records.get()!;
const calls = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.GlazedPagoda));
const has = (count: number): void => void grant(player, [{ id: BELL, count: count - ownedCount(player, BELL) }]);

it.each([
  ['stops at the third of five rewards', 5, 2, [], 13 + 2, 13 * 300 + 2 * 200],
  ['omits the last move back if it stops at the last reward', 4, 3, [], 10, 3000],
  ['lights a single reward only once', 1, 0, [], 1, 300],
  ['skips rewards that the player already has', 4, 1, [0, 2, 3], 4, 3 * 300 + 200],
])('moves the light in the pagoda lottery to the won reward: %s', (_, count, target, taken, steps, end) => {
  const roll = rollSteps(count, target, (place) => taken.includes(place as never));
  expect([roll.steps.length, roll.end]).toEqual([steps, end]);
  expect(roll.steps.at(-1)?.place).toBe(target);
});

it('unlocks the tasks of the second day 24 hours after the activity starts', () => {
  const dayAfter = (ms: number): number => {
    const startTime = TimerUtils.serverTime - ms;
    return DyActivityUtils.getTaskCurrDays({ ...pagoda().activity, startTime } as DynamicActivityVO);
  };
  expect([DAY - HOUR, DAY + HOUR].map(dayAfter)).toEqual([1, 2]);
});

it('draws only once when the button is tapped repeatedly', async () => {
  await driver.open('GlazedPagodaView');
  has(9);
  await waitForText('lbSure', '第一层还有 4 份奖励');
  const { btnOne } = ViewMgr.it.getMediator('GlazedPagodaView')!.ui as GlazedPagodaViewUI;
  for (let tap = 0; tap < 20; tap++) btnOne.event('click');
  await driver.until(() => pagoda().rewardRefId.length === 1);
  // The animation is still running, so the text must not reveal the result.
  expect(await driver.text('lbSure')).toBe('第一层还有 4 份奖励');
  await closeRewardDialog();
  await waitForText('lbSure', '第一层还有 3 份奖励');
  expect([pagoda().rewardRefId.length, ownedCount(player, BELL)]).toEqual([1, 8]);
});

it('shows no reward popup if the view is closed during the animation', async () => {
  await driver.tap('btnOne');
  await driver.until(() => pagoda().rewardRefId.length === 2);
  await driver.closeView('GlazedPagodaView');
  await driver.settle();
  expect(driver.views()).not.toContain('ItemRewardDialog');
  await driver.open('GlazedPagodaView');
  await waitForText('lbSure', '第一层还有 2 份奖励');
});

it('remembers the setting to skip the animation', async () => {
  const isTicked = () => (ViewMgr.it.getMediator('GlazedPagodaView')!.ui as GlazedPagodaViewUI).tickSkip.check.selected;
  await driver.tap('tickSkip');
  await driver.until(isTicked);
  await driver.closeView('GlazedPagodaView');
  await driver.open('GlazedPagodaView');
  expect(isTicked()).toBe(true);
});

it('shows the badge while a gift or a task reward can be claimed', async () => {
  const { activityId } = pagoda().activity;
  await re.sendBuyGift(activityId, 1);
  await driver.until(() => !calls());
  simulatePayment(player, 6);
  await driver.until(calls);
  await re.sendBuyGift(activityId, 3);
  await driver.until(() => !calls());
  const line = vi.spyOn(player, 'tell').mockReturnValue();
  recordAction(player, 'bargain', 2);
  line.mockRestore();
  await GameMgr.it.refreshGame();
  expect(calls()).toBe(true);
  await re.sendTakeTask(activityId, 101);
});

it('grants all rewards of the pagoda, storey by storey, for 84 bells', async () => {
  has(84 - 2 + 1);
  const { activityId } = pagoda().activity;
  const layers: number[] = [];
  for (let left = 22; left > 0; left--) {
    layers.push(pagoda().layer);
    await re.sendSummon(activityId);
  }
  expect(layers).toEqual([1, 1, ...[2, 3, 4, 5, 6].flatMap((layer) => [layer, layer, layer, layer])]);
  expect([new Set(pagoda().rewardRefId).size, ownedCount(player, BELL)]).toEqual([24, 1]);
  await expect(re.sendSummon(activityId)).rejects.toBeDefined();
  expect(ownedCount(player, BELL)).toBe(1);
  await skipToMidnight(world);
  recordAction(player, 'hatch');
  await driver.open('GlazedPagodaView');
  const { imgGift, imgTask } = ViewMgr.it.getMediator('GlazedPagodaView')!.ui as GlazedPagodaViewUI;
  expect([calls(), ...[imgGift, imgTask].map((door) => RPMgr.isShowByNode(door))]).toEqual([false, false, false]);
  await driver.tap('imgGift');
  await waitForText('panel/0/lbName', '每日免费');
  await driver.closeView('GlazedPagodaGiftView');
});

it('shows that the activity is over when the draw button is tapped', async () => {
  Object.assign(pagoda().activity, { endTime: TimerUtils.serverTime });
  await driver.open('GlazedPagodaView');
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('btnOne');
  expect(tips.mock.lastCall?.[0]).toBe('活动已经结束');
});
