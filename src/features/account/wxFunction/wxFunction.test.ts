import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { PlatformType } from '#framework/enums/platform';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { wxSubscribeCtrl } from './badges';
import { WxFunctionProxy, WxRewardType } from './WxFunctionProxy';

let server: FakeServer;
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});

/** Replies of the mocked host: `code` 2000 accepts the SMS code; `isBind`: the account has a phone number. */
const phone = { code: 2000, isBind: false };
const platform = {
  getSetting: (answer: (reply: unknown) => void) => answer({ code: 1 }),
  getMenuButton: () => ({ top: 4, right: 300 }),
  sendCode: (_: number, answer: () => void) => answer(),
  checkCode: (_: number, __: string, answer: (reply: unknown) => void) => answer({ res: { code: phone.code } }),
  checkBind: (answer: (reply: unknown) => void) => answer(JSON.stringify({ res: { data: { isBind: phone.isBind } } })),
};

beforeAll(setUpViews);
afterAll(() => void (Global.platformName = ''));
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  SdkPlatform.instance = platform as unknown as SdkPlatform;
  registerProxies([CommonProxy, ItemProxy, WxFunctionProxy]);
  server.answer(CmdCode.WxReward, ({ rewardId }) => ({ rewardId }));
  tips.mockClear();
});

const shown = (): string[] => {
  const { ui } = ViewMgr.it.getMediator('WxSubView')!;
  return ['btnSubscribe', 'btnAddApplets', 'btnAddDesktop', 'subscribeView', 'addAppletsView', 'addDesktopView'].filter(
    (name) => (ui as any)[name].visible,
  );
};

it("closes the view of the host's rewards after the last reward is claimed", async () => {
  Global.platformName = PlatformType.ANDROID;
  ViewMgr.it.push('WxSubView');
  await driver.settle();
  expect(shown()).toEqual(['btnSubscribe', 'btnAddApplets', 'btnAddDesktop', 'subscribeView']);
  await driver.tap('subscribeView/btnGet');
  expect(shown()).toEqual(['btnAddApplets', 'btnAddDesktop', 'addAppletsView']);
  await driver.tap('addAppletsView/btnGet');
  expect(tips.mock.calls).toEqual([[Language.zz21]]);
  await driver.settle();
  await driver.closeView('WxAddGuideView');
  await driver.settle();
  await driver.tap('addAppletsView/btnGet');
  await driver.tap('addDesktopView/btnGet');
  await driver.settle();
  const { subscribe, addApplets, addDesktop } = WxRewardType;
  expect([driver.views(), WxFunctionProxy.re.rewardIds]).toEqual([[], [subscribe, addApplets, addDesktop]]);
});

it('offers no reward for adding the game to the home screen on iOS', async () => {
  Global.platformName = PlatformType.IOS;
  server.answer(CmdCode.WxRewardInfo, { rewardId: [1, 3] });
  await WxFunctionProxy.re.sendWxRewardInfo();
  ViewMgr.it.push('WxSubView');
  await driver.settle();
  expect(shown()).toEqual([]);
});

it('lights the badge until the player has seen all available reward pages that day', async () => {
  Global.platformName = PlatformType.IOS;
  const isLit = (): boolean => {
    wxSubscribeCtrl.check();
    return RPMgr.isShow(wxSubscribeCtrl.path());
  };
  server.answer(CmdCode.WxRewardInfo, { rewardId: [WxRewardType.addApplets] });
  await WxFunctionProxy.re.sendWxRewardInfo();
  expect(isLit()).toBe(true);
  ViewMgr.it.push('WxSubView');
  await driver.settle();
  expect(isLit()).toBe(false);
});

it.each([
  ['', '', Language.zz14],
  ['12000000000', '', Language.zz15],
  ['12000000000', '1', Language.zz18],
  ['1380000000', '1', Language.zz18],
  ['16600000000', '1', Language.zz16, { code: 1 }],
  ['19900000000', '1', Language.zz17, { isBind: true }],
  ['19900000000', '1', undefined],
])('binds phone number "%s" with code "%s", or shows the error %s', async (number, code, tip, host?: object) => {
  Object.assign(phone, { code: 2000, isBind: false }, host);
  await driver.open('WxBindPhoneView');
  const { ui } = ViewMgr.it.getMediator('WxBindPhoneView')!;
  Object.assign(ui.lbPhone, { text: number });
  Object.assign(ui.lbCode, { text: code });
  await driver.tap('btnBind');
  await driver.settle();
  expect([tips.mock.calls.flat()[0], server.askedFor(CmdCode.WxReward).length]).toEqual([tip, tip ? 0 : 1]);
  expect(driver.views().length).toBe(tip ? 1 : 0);
});
