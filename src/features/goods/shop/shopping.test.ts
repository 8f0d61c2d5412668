import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Hour, Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { NetRefusal } from '#framework/net/NetRefusal';
import { SocketMgr } from '#framework/net/SocketMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { logInAgain } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { ShopExchangeViewUI } from '#ui/shop/ShopExchangeView';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { shopCtrl } from './badges';
import { ShopProxy } from './ShopProxy';

const [MONEY, DIAMONDS, BRICKS, KEY, ORDERS, ROSE, ALI] = [100001, 100002, 200002, 200318, 200003, 200127, 300101];
const [GENERAL, MARKET, BRICK_GOODS] = [1, 2, 1002];

vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const { world } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
  world.events.on('created', ({ record }) => {
    Object.assign(record.items, { [MONEY]: 10_000_000, [DIAMONDS]: 5000, [ORDERS]: 100 });
  });
});

const owned = (item: number): number => ItemProxy.re.getCount(item);
const onSale = (shopId: number): readonly CmdShopItemVO[] => ShopProxy.re.getShopExchangeVO(shopId).getItems();

const boughtBricks = (): number => ShopProxy.re.getShopExchangeVO(GENERAL).getPurchaseTimes(BRICK_GOODS);

async function pass(ms: number): Promise<void> {
  world.clock.advance(ms);
  await syncServerTime();
}

async function toTheCity(): Promise<void> {
  while (driver.views().length > 1) await driver.closeView(driver.views().at(-1)!);
}

/** Makes the next request for a shop fail, so that the client has to retry. */
const failNextShopRequest = (): void =>
  void vi.spyOn(ShopProxy.re, 'requestShopInfo').mockRejectedValueOnce(new NetRefusal(1));

async function visit(shopId: number): Promise<void> {
  await toTheCity();
  await driver.open('ShopExchangeView', [shopId]);
  await driver.settle();
}

it('clears the badge of a free gift that was claimed on another device', async () => {
  const [PACKS, LUCKY_BAG] = [9, 9001];
  const isLit = (): boolean => RPMgr.isShow(shopCtrl.path(PACKS));
  await driver.until(isLit);
  await SocketMgr.it.send(CmdCode.ShopPurchaseItem, { shopId: PACKS, shopItemRefId: LUCKY_BAG, count: 1 });
  await visit(PACKS);
  await driver.until(() => !isLit());
});

it('charges exactly the total that the purchase dialog shows', async () => {
  await visit(GENERAL);
  const before = owned(DIAMONDS);
  await driver.tap('listFixed/1/btnExchange');
  await driver.settle();
  await driver.tap('btnMax');
  expect(await driver.text('txtTotalPrice')).toBe('X250');
  await driver.tap('btnOK');
  await driver.until(() => boughtBricks() === 10);
  expect([before - owned(DIAMONDS), owned(BRICKS)]).toEqual([250, 100]);
});

it('keeps purchase limits after a new login, and resets them at midnight', async () => {
  await toTheCity();
  GameMgr.it.forceExitGame();
  await driver.settle();
  await logInAgain(driver);
  await driver.until(() => driver.views().join() === 'MainCityView');
  await visit(GENERAL);
  expect(boughtBricks()).toBe(10);
  failNextShopRequest();
  await pass(12 * Hour);
  await driver.settle();
  await driver.advance(10_000);
  await driver.until(() => boughtBricks() === 0);
});

it('changes the goods of the market at noon while the view is open', async () => {
  await visit(MARKET);
  const before = onSale(MARKET);
  expect(before).toHaveLength(9);
  await pass(11 * Hour);
  await driver.settle();
  expect(onSale(MARKET)).toBe(before);
  failNextShopRequest();
  await pass(Hour + Second);
  await driver.advance(1000);
  await driver.advance(10_000);
  await driver.until(() => onSale(MARKET) !== before);
  expect(onSale(MARKET).map(({ purchaseTimes }) => purchaseTimes)).toEqual(Array(9).fill(0));
});

it('scrolls the goods to the top when the player selects another shop', async () => {
  await visit(GENERAL);
  const { listFixed } = ViewMgr.it.getMediator('ShopExchangeView')!.view as ShopExchangeViewUI;
  for (const shop of [3, GENERAL]) {
    listFixed.scrollTo(3);
    await driver.tap(`ShopLabelItem${shop}`);
    await driver.settle();
    expect(listFixed.startIndex).toBe(0);
  }
});

/**
 * Opens the shop that an item's source leads to. Returns the names of the shop and of the goods in its purchase dialog.
 * The second name is empty if no dialog opens.
 */
async function goFor(item: number, way = eOpenRefId.shop): Promise<[shop: string, sold: string]> {
  await toTheCity();
  GetWayMgr.it.pushMediatorOfIdWithoutArgs(way, undefined, item);
  await driver.settle();
  const { titleName } = ViewMgr.it.getMediator('ShopExchangeView')!.view as ShopExchangeViewUI;
  const dialog = driver.views().at(-1) === 'ShopConfirmBuySingleView' ? await driver.text('labName') : '';
  return [titleName.text, dialog];
}

it('opens a shop that sells the missing item, and starts its purchase', async () => {
  expect(await goFor(BRICKS)).toEqual(['百货', '青砖']);
  await driver.closeView('ShopConfirmBuySingleView');
  for (const shop of [9, 3, GENERAL]) {
    await driver.tap(`ShopLabelItem${shop}`);
    await driver.settle();
    expect(driver.views().at(-1)).toBe('ShopExchangeView');
  }
  // The purchase dialog opens even for cheap goods, because the player hasn't seen their price yet.
  expect(await goFor(ROSE)).toEqual(['百货', '蔷薇']);
  expect(await goFor(ALI)).toEqual(['招贤馆', '阿梨的信物']);
  expect(await goFor(ORDERS, eOpenRefId.talentShop)).toEqual(['伙伴商店', '招贤令']);
  // If a pack contains the item, the shop opens without a purchase dialog.
  expect(await goFor(KEY)).toEqual(['礼包阁', '']);
  const nowhere = 200050;
  expect(await goFor(nowhere)).toEqual(['百货', '']);
  // If the goods are sold out, the shop opens without a purchase dialog.
  await ShopProxy.re.requestShopPurchaseItem(GENERAL, BRICK_GOODS, 10);
  expect(await goFor(BRICKS)).toEqual(['百货', '']);
});
