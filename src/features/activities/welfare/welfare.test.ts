import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { SevenDaySignProxy } from '#features/activities/sevenDaySign/SevenDaySignProxy';
import { GameConfig } from '#framework/config/GameConfig';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NetRefusal } from '#framework/net/NetRefusal';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { HOUR } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import type { WelfareGiftExpressView } from './view/WelfareGiftExpressView';
import { WelfareProxy } from './WelfareProxy';
import { eMonthSignlnSendState } from './WelfareRules';

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 8);
  // Reset the seven-day sign-in: `setStartLevel` creates a player who has already claimed all of its gifts.
  world.events.on('created', ({ record }) => {
    record.features.sevenDaySign = { days: 0, day: -1, taken: [] };
  });
});
const top = (): string | undefined => driver.views().at(-1);
const hasWelfareBadge = (): boolean => RPMgr.isShow(RPPathMgr.fnId(eOpenRefId.welfare));

async function claimReward(control: string): Promise<void> {
  await driver.tap(control);
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

it('charges more for each missed sign-in day', async () => {
  await returnToCity(driver);
  expect(hasWelfareBadge()).toBe(true);
  await driver.open('WelfareDialog');
  await driver.settle();
  await claimReward('listItem/0');
  await skipToMidnight(world, 3);
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await claimReward('listItem/1');
  expect(await driver.text('labProgress')).toBe('4/30');
  const prices: number[] = [];
  for (const day of [2, 3]) {
    const before = ownedCount(player, DIAMONDS);
    await driver.tap(`listItem/${day}`);
    await claimReward('btnConfirm');
    prices.push(before - ownedCount(player, DIAMONDS));
  }
  expect(prices).toEqual([20, 40]);
  expect(await driver.text('labDay')).toBe('4天');
  const once = WelfareProxy.re.sendMonthSignIn(eMonthSignlnSendState.SUPPLEMENTARY_SIGNATURE);
  await expect(once).rejects.toBeDefined();
});

it('grants the sign-in gift of the day a second time after a payment', async () => {
  expect(await driver.text('listItem/1/lbTip')).toBe('已领取');
  world.events.emit('paid', player, { payType: CmdPayType.Diamond, productId: 1, param: '', price: 6, time: 0 });
  await driver.until(() => WelfareProxy.re.monthSignInInfoVO?.signInAgain === 1);
  await driver.settle();
  expect(await driver.text('listItem/1/lbTip')).toBe('再领一次');
  await claimReward('listItem/1');
  expect(await driver.text('listItem/1/lbTip')).toBe('已领取');
});

it('offers a timed gift, then counts down to the next timed gift', async () => {
  const { clock } = world;
  clock.leap(clock.startOf(clock.dayOf()) + 12 * HOUR - clock.now());
  await driver.settle();
  await driver.tap('WelfareType6');
  await claimReward('boxGift');
  expect(WelfareProxy.re.signForRefIds).toEqual([2]);
  clock.leap(3 * HOUR + 1000);
  expect(await driver.text('lbCountdown')).toMatch(/^01:59:/);
  // The next gift appears on time even if this request fails.
  vi.spyOn(WelfareProxy.re, 'sendGlobalTalentSignForInfo').mockRejectedValueOnce(new NetRefusal(1));
  clock.leap(2 * HOUR);
  const { ui } = AppFacade.it.retrieveMediator('WelfareGiftExpressView') as WelfareGiftExpressView;
  await driver.until(() => !ui.boxCountdown.visible);
});

it('removes the tab of the finished seven-day sign-in at midnight', async () => {
  while (SevenDaySignProxy.re.cumulativeLoginDays < 7) await skipToMidnight(world);
  await driver.tap('WelfareType3');
  for (let day = 1; day <= 7; day++) {
    await driver.tap(`day${day}`);
    await driver.tap('btnGet');
    await driver.until(() => top() !== 'WelfareDialog');
    await returnToWelfare();
  }
  expect(SevenDaySignProxy.re.receivedRefId).toHaveLength(7);
  expect(await driver.text('listBottom')).toBe('每日签到\n七日签到\n周末好礼\n定时好礼');
  await driver.tap('WelfareType6');
  await skipToMidnight(world);
  await expect(driver.tap('WelfareType3')).rejects.toBeDefined();
  expect(top()).toBe('WelfareDialog');
  expect(await driver.text('boxCountdown')).not.toBe('');
  // The seven-day sign-in is over, so the server must not count any more login days.
  await skipToMidnight(world);
  const { cumulativeLoginDays } = SevenDaySignProxy.re;
  await SevenDaySignProxy.re.sendCmdSevenDaySignInfoReqMsg();
  expect(SevenDaySignProxy.re.cumulativeLoginDays).toBe(cumulativeLoginDays);
});

async function returnToWelfare(): Promise<void> {
  while (top() !== 'WelfareDialog') {
    await driver.closeView(top()!);
    await driver.settle();
  }
}

it('opens the social media page only if its URL is a web address', async () => {
  const opened = vi.fn();
  vi.stubGlobal('open', opened);
  const { channelJsonConfigs = {} } = GameConfig.gameConfig();
  GameConfig.gameConfig().channelJsonConfigs = channelJsonConfigs;
  await driver.open('WelfareWeiBoPushDialog');
  for (const weiBoUrl of [undefined, 'javascript:alert(1)', 'https://plum.example/news']) {
    channelJsonConfigs.weiBoUrl = weiBoUrl;
    await driver.tap('imgGo');
  }
  expect(opened.mock.calls).toEqual([['https://plum.example/news', '_blank', 'noopener']]);
  vi.unstubAllGlobals();
  delete channelJsonConfigs.weiBoUrl;
  await driver.closeView('WelfareWeiBoPushDialog');
});
