import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { ConstantRefMgr } from '#data/ref/tables/CommonRefs';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { JudgeColor } from '#framework/enums/colours';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerVO, CmdShopItemVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { ShopExchangeViewUI } from '#ui/shop/ShopExchangeView';
import { ShopProxy } from './ShopProxy';
import { ShopItemRefMgr } from './ShopRefs';
import type { ShopExchangeFixedItem } from './view/item/ShopExchangeFixedItem';

const [MONEY, DIAMONDS] = [100001, 100002];
const [CARD, BRICKS, THREAD, TULIP] = [1001, 1002, 1005, 1009];

let server: FakeServer;
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
const bought = (): object[] => server.askedFor(CmdCode.ShopPurchaseItem);
const goods = (shopItemRefId: number, purchaseTimes = 0, discount = 10_000) => ({
  shopItemRefId,
  purchaseTimes,
  discount,
});

beforeAll(async () => {
  await setUpViews();
  GlobalData.player = new PlayerData(new CmdPlayerVO({ level: 1 }));
});
beforeEach(async () => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([ItemProxy, FuncOpenProxy, GuildProxy, TalentProxy, ShopProxy]);
  ItemProxy.re.setItemNum(MONEY, 5000);
  ItemProxy.re.setItemNum(DIAMONDS, 100);
  tips.mockClear();
  server.answer(CmdCode.ShopInfo, { shopId: 1, item: [goods(THREAD, 10), goods(BRICKS, 4, 8000), goods(TULIP)] });
  await driver.open('ShopExchangeView', [1]);
  await driver.settle();
});

it('lists sold-out goods last, and sends only one request for a repeated purchase', async () => {
  const names = (await driver.text('listFixed')).split('\n').filter((text) => /^[青绣郁]/.test(text));
  expect(names).toEqual(['青砖', '郁金香', '绣线']);
  server.answer(CmdCode.ShopPurchaseItem, { shopId: 1, item: goods(THREAD, 10) });
  ShopProxy.re.requestShopPurchaseItem(1, THREAD);
  ShopProxy.re.requestShopPurchaseItem(1, THREAD);
  expect(bought()).toEqual([{ shopId: 1, shopItemRefId: THREAD, count: 1 }]);
});

it("updates the colour of prices when the player's money changes", async () => {
  const colours = [];
  for (const change of [-99, 99]) {
    ItemProxy.re.setItemNum(DIAMONDS, change);
    AppFacade.it.tell(CmdCode.ItemBc, [DIAMONDS]);
    await driver.settle();
    const { listFixed } = ViewMgr.it.getMediator('ShopExchangeView')!.view as ShopExchangeViewUI;
    colours.push((listFixed.getCell(0) as ShopExchangeFixedItem).lbCount.color);
  }
  expect(colours).toEqual([JudgeColor(false), JudgeColor(true)]);
});

it('shows the condition of locked goods instead of selling them', async () => {
  await driver.tap('listFixed/1/btnExchange');
  expect([tips.mock.calls, bought()]).toEqual([[['达到5级后可购买']], []]);
});

it('sells a pack without a purchase limit again after earlier purchases', async () => {
  const [PACKS, LUCKY_BAG] = [9, 9001];
  const row = ShopItemRefMgr.it.getShopItemRefById(LUCKY_BAG)!;
  const { amount } = row;
  Object.assign(row, { amount: 0 });
  server.answer(CmdCode.ShopInfo, { shopId: PACKS, item: [goods(LUCKY_BAG, 3)] });
  await driver.open('ShopExchangeView', [PACKS]);
  await driver.settle();
  await driver.tap('listGift/0/btnFree');
  expect(bought()).toEqual([{ shopId: PACKS, shopItemRefId: LUCKY_BAG, count: 1 }]);
  Object.assign(row, { amount });
});

it('shows the condition of a locked free pack when the player taps it', async () => {
  const [PACKS, LUCKY_BAG] = [9, 9001];
  const row = ShopItemRefMgr.it.getShopItemRefById(LUCKY_BAG)!;
  const { parameter, purchaseAuthority, taskDesc } = row;
  Object.assign(row, { purchaseAuthority: 2, parameter: '3', taskDesc: 'VIP3' });
  server.answer(CmdCode.ShopInfo, { shopId: PACKS, item: [goods(LUCKY_BAG)] });
  await driver.open('ShopExchangeView', [PACKS]);
  await driver.settle();
  await driver.tap('listGift/0/btnFree');
  expect([tips.mock.calls, bought()]).toEqual([[['VIP3']], []]);
  Object.assign(row, { parameter, purchaseAuthority, taskDesc });
});

it('shows the discounted total price of several units before the purchase', async () => {
  await driver.tap('listFixed/0/btnExchange');
  await driver.settle();
  await driver.tap('btnMax');
  expect([await driver.text('input'), await driver.text('txtTotalPrice')]).toEqual(['3', 'X64']);
  await driver.tap('btnOK');
  expect(bought()).toEqual([{ shopId: 1, shopItemRefId: BRICKS, count: 3 }]);
});

it('updates the open purchase dialog when the price has changed', async () => {
  await driver.tap('listFixed/0/btnExchange');
  await driver.settle();
  expect(await driver.text('txtTotalPrice')).toBe('X16');
  server.answer(CmdCode.ShopInfo, { shopId: 1, item: [goods(BRICKS, 4)] });
  server.answer(CmdCode.ShopPurchaseItem, () => {
    throw new NetRefusal(1, '货架刚换了新货');
  });
  await driver.tap('btnOK');
  await driver.settle();
  expect([await driver.text('txtTotalPrice'), bought().length]).toEqual(['X20', 1]);
  server.answer(CmdCode.ShopPurchaseItem, { shopId: 1, item: goods(BRICKS, 5) });
  await driver.tap('btnOK');
  await driver.until(() => !driver.views().includes('ShopConfirmBuySingleView'));
});

it.each([
  ['0', '0', []],
  ['999', '3', [3]],
])('changes a typed purchase count of %s to %s', async (typed, shown, sold) => {
  await driver.open('ShopConfirmBuySingleView', [new CmdShopItemVO(goods(CARD)), 1]);
  await driver.type('input', typed);
  expect(await driver.text('input')).toBe(shown);
  await driver.tap('btnOK');
  expect(bought()).toEqual(sold.map((count) => ({ shopId: 1, shopItemRefId: CARD, count })));
});

it.each([0, -1, 1.5, Number.NaN])('never requests a purchase of %f pieces', (count) => {
  expect([ShopProxy.re.requestShopPurchaseItem(1, CARD, count), bought()]).toEqual([false, []]);
});

it('refuses a purchase that would take the coins reserved for the caravan', () => {
  const [COIN, CAMEL] = [100066, { ...ShopItemRefMgr.it.getShopItemRefById(CARD)!, price: '1_100066_900' }];
  vi.spyOn(ShopItemRefMgr.it, 'getShopItemRefById').mockReturnValueOnce(CAMEL);
  vi.spyOn(ConstantRefMgr.it, 'getConstantRefById').mockReturnValueOnce({ value: '200' } as never);
  ItemProxy.re.setItemNum(COIN, 1000);
  expect([ShopProxy.re.requestShopPurchaseItem(30, CARD), bought()]).toEqual([false, []]);
  expect(tips).toHaveBeenCalledWith(Language.y63);
});
