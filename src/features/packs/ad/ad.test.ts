import { beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import { host } from '#framework/config/host';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { TimerManager } from '#framework/time/TimerManager';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { ADProxy } from './ADProxy';
import { freePrice, isSoldOnPlatform } from './filmPacks';
import { sampleViewArguments } from './samples';

const NOW = 1_800_000_000_000;
const { ADDiamond, CUOSHANGMENGPIAO } = ADProxy;
let server: FakeServer;
const videoSdk = { isOpenAD: () => true, watchAD: vi.fn<(result: (reply?: unknown) => void) => void>() };
const tips = vi.fn();

beforeAll(setUpViews);
beforeEach(() => {
  server = connectFakeServer();
  registerProxies([ItemProxy, ADProxy]);
  TimerManager.instance.syncTime(NOW);
  SdkPlatform.instance = videoSdk as never;
  gameHooks.showTips = tips;
  dataHooks.showReward = () => {};
  tips.mockClear();
  server.answer(CmdCode.AdRewardWatch, { vo: { refId: ADDiamond, dailyCount: 1, lastReward: NOW } });
});

const loadVideoState = async (dailyCount: number, secondsAgo: number) => {
  server.answer(CmdCode.AdRewardInfo, {
    list: [{ refId: ADDiamond, dailyCount, lastReward: NOW - secondsAgo * 1000 }],
  });
  await ADProxy.re.requestADInfo();
  return [ADProxy.re.hasAD(ADDiamond), ADProxy.re.getADCoolDown(ADDiamond) > 0 && ADProxy.re.getADCoolDown(ADDiamond)];
};

it('limits rewarded videos by a daily count and a cooldown', async () => {
  expect(await loadVideoState(3, 9999)).toEqual([false, false]);
  expect(await loadVideoState(1, 100)).toEqual([true, 500]);
  expect(await loadVideoState(1, 600)).toEqual([true, false]);
});

it('claims the reward only if the player has watched the whole video', async () => {
  const paid = vi.fn();
  const results: ((reply?: unknown) => void)[] = [];
  videoSdk.watchAD.mockImplementation((result) => void results.push(result));
  const first = ADProxy.re.watchAD(ADDiamond, paid);
  await ADProxy.re.watchAD(ADDiamond, paid);
  expect(results).toHaveLength(1);
  results[0]!('{"isAdReady":1,"success":0}');
  await first;
  expect([paid.mock.calls.length, tips.mock.calls.length, server.askedFor(CmdCode.AdRewardWatch).length]).toEqual([
    0, 0, 0,
  ]);

  videoSdk.watchAD.mockImplementation((result) => result());
  await ADProxy.re.watchAD(ADDiamond, paid);
  expect(tips).toHaveBeenLastCalledWith('短片还没有准备好，请稍后再试');

  videoSdk.watchAD.mockImplementation((result) => result({ isAdReady: 1, success: 1 }));
  await ADProxy.re.watchAD(ADDiamond, paid);
  expect([paid.mock.calls.length, ADProxy.re.canWatchAD(ADDiamond)]).toEqual([1, false]);
});

it('shows a tip when the next video is requested during the cooldown', async () => {
  host.isMiniGame = true;
  onTestFinished(() => void (host.isMiniGame = false));
  server.answer(CmdCode.AdRewardInfo, { list: [{ refId: CUOSHANGMENGPIAO, dailyCount: 1, lastReward: NOW }] });
  await ADProxy.re.requestADInfo();
  await driver.open('CommonBuySelectAdDialog', sampleViewArguments.CommonBuySelectAdDialog());
  await driver.tap('btnWatchAd');
  expect(tips.mock.calls).toEqual([['短片还没有准备好，请稍后再试']]);
});

it('requires a rewarded video only for packs with a `watchAd` above 0', () => {
  const packs = [-1, 0, 1].map((watchAd) => ({ watchAd }));
  expect(packs.map((pack) => [isSoldOnPlatform(pack), freePrice(pack)])).toEqual([
    [true, 'free'],
    [true, 'free'],
    [false, 'ad'],
  ]);
});
