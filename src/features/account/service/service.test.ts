import { afterAll, beforeEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { GameConfig } from '#framework/config/GameConfig';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { UIHelper } from '#kit/UIHelper';
import { AccountManager } from '#platform/login/AccountManager';
import { SdkForTest } from '#platform/sdk/SdkForTest';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { CustomerProxy } from './CustomerProxy';

const refreshed = vi.fn();

beforeEach(() => {
  registerProxies([CustomerProxy]);
  GlobalData.player = { cumulativeChargeVipExp: 100 } as typeof GlobalData.player;
  vi.spyOn(AccountManager.it, 'getLoginServer').mockReturnValue({ id: 12 } as never);
  Object.assign(GameConfig, { smallChannelSimpleName: 'dev', channelPackage: 'inner' });
  AppFacade.it.news.release(refreshed);
  AppFacade.it.listen(refreshed, { [NotifyName.MAIN_CITY_UPDATE_ICON]: refreshed });
  refreshed.mockClear();
});
afterAll(() => {
  AppFacade.it.news.release(refreshed);
  GlobalData.dispose();
  vi.restoreAllMocks();
});

it.each([
  [{}, false],
  [{ vipCustomerRecharge: '' }, false],
  [{ vipCustomerRecharge: 'much' }, false],
  [{ vipCustomerRecharge: '0' }, true],
  [{ vipCustomerRecharge: 100 }, true],
  [{ vipCustomerRecharge: '101' }, false],
  [{ vipCustomerRecharge: '0', vipCustomerServers: '1,2' }, false],
  [
    { vipCustomerRecharge: '0', vipCustomerServers: '1,12', vipCustomerChannel: 'dev', vipCustomerPackage: 'inner' },
    true,
  ],
  [{ vipCustomerRecharge: '0', vipCustomerPackage: 'inner2' }, false],
])('offers VIP customer service according to the channel settings %o: %s', (channelJsonConfigs, isOffered) => {
  GameConfig.gameConfigInfo = { gameConfig: { channelJsonConfigs } };
  for (let times = 0; times < 2; times++) CustomerProxy.re.checkVipCustomer();
  expect([CustomerProxy.re.showVipCustomer, refreshed.mock.calls.length]).toEqual([isOffered, isOffered ? 1 : 0]);
});

it('hides the customer service page while another view covers it', async () => {
  await setUpViews();
  SdkPlatform.instance = new SdkForTest();
  const canvas = { getBoundingClientRect: () => ({ left: 0, top: 0, width: 375, height: 667 }) };
  vi.stubGlobal('document', { ...document, querySelector: () => canvas });
  const shell = { setExternalLink: vi.fn(), closeExternalLink: vi.fn() };
  vi.stubGlobal('nativeRuntime', shell);
  GameConfig.gameConfigInfo = { gameConfig: { channelJsonConfigs: { kefuUrl: 'https://help.example/' } } };
  const counts = () => [shell.setExternalLink.mock.calls.length, shell.closeExternalLink.mock.calls.length];
  await driver.open('KefuMediator');
  expect(counts()).toEqual([1, 0]);
  UIHelper.showCommonTipsView('您的账号在别处登录了');
  await driver.settle();
  expect(counts()).toEqual([1, 1]);
  await driver.tap('btnConfirm');
  expect(counts()).toEqual([2, 1]);
  await driver.closeView('KefuMediator');
  expect(counts()).toEqual([2, 2]);
  vi.unstubAllGlobals();
});
