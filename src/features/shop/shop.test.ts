import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerVO } from '#protocol/net';
import { type FakeServer, fakeServer } from '../../../tests/driver/fakeServer';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';
import { FuncOpenProxy } from '../funcOpen/FuncOpenProxy';
import { TalentProxy } from '../talent/TalentProxy';
import { ShopProxy } from './ShopProxy';

const [MONEY, DIAMONDS] = [100001, 100002];
const [CARD, THREAD, TULIP] = [1001, 1005, 1009];

let server: FakeServer;
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
const bought = (): object[] => server.askedFor(CmdCode.ShopPurchaseItem);
const goods = (shopItemRefId: number, purchaseTimes = 0, discount = 10_000) => ({
  shopItemRefId,
  purchaseTimes,
  discount,
});

beforeAll(async () => {
  await openStage();
  GlobalData.player = new PlayerData(new CmdPlayerVO({ level: 1 }));
});
beforeEach(async () => {
  ViewMgr.it.popAll();
  server = fakeServer();
  registerProxies([ItemProxy, FuncOpenProxy, TalentProxy, ShopProxy]);
  ItemProxy.re.setItemNum(MONEY, 5000);
  ItemProxy.re.setItemNum(DIAMONDS, 100);
  tips.mockClear();
  server.answer(CmdCode.ShopInfo, { shopId: 1, item: [goods(THREAD, 10), goods(CARD, 1, 8000), goods(TULIP)] });
  await driver.open('ShopExchangeView', [1]);
  await driver.settle();
});

it('lists what is sold out last, and buys cheap things at once, but only once', async () => {
  const names = (await driver.text('listFixed')).split('\n').filter((text) => /^[金绣郁]/.test(text));
  expect(names).toEqual(['金进账卡', '郁金香', '绣线']);
  server.answer(CmdCode.ShopPurchaseItem, { shopId: 1, item: goods(THREAD, 10) });
  ShopProxy.re.requestShopPurchaseItem(1, THREAD);
  ShopProxy.re.requestShopPurchaseItem(1, THREAD);
  expect(bought()).toEqual([{ shopId: 1, shopItemRefId: THREAD, count: 1 }]);
});

it('tells what locks goods instead of selling them', async () => {
  await driver.tap('listFixed/1/btnExchange');
  expect([tips.mock.calls, bought()]).toEqual([[['达到5级后可购买']], []]);
});

it('asks how many of something dear, and takes the discount off the whole', async () => {
  await driver.tap('listFixed/0/btnExchange');
  await driver.settle();
  await driver.tap('btnMax');
  expect([await driver.text('input'), await driver.text('txtTotalPrice')]).toEqual(['4', 'X64']);
  await driver.tap('btnOK');
  expect(bought()).toEqual([{ shopId: 1, shopItemRefId: CARD, count: 4 }]);
});
