import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';
import { eUSE_DECOMPOSE } from '#framework/enums/items';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { ItemInfoDialogUI } from '#ui/item/ItemInfoDialog';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';

const GOLD_CARD = 200012;
const GIFT = 200303;
const FRIENDS_GIFT = 205034;
const TEA = 200305;
const THREAD = 200067;
const ROSE = 200127;

const sent = vi.fn();

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await openStage();
  vi.spyOn(SocketMgr.it, 'send').mockImplementation(async (code, body) => {
    sent(code, body);
    return { itemRefId: 0, reward: [] } as never;
  });
});
beforeEach(() => {
  ViewMgr.it.popAll();
  ItemProxy.re.clear();
  sent.mockClear();
});

const own = (id: number, count: number): ItemVO => {
  ItemProxy.re.setItemNum(id, count);
  return new ItemVO(id, count);
};
const isVisible = (name: 'btnUse' | 'btnDecompose' | 'btnCompose' | 'boxBtn' | 'boxChannel'): boolean =>
  (ViewMgr.it.getTop()!.view as ItemInfoDialogUI)[name].visible;
const buttons = (): string[] => (['btnUse', 'btnDecompose', 'btnCompose'] as const).filter(isVisible);

it.each([
  ['in the bag', TEA, [true, true], ['btnDecompose'], false],
  ['used several at once, with ways to get it', GOLD_CARD, [true, true], ['btnUse'], true],
  ['that a recipe uses', THREAD, [true, true], ['btnCompose'], true],
  ['outside of the bag', GOLD_CARD, [false, true], [], true],
])('shows an item %s', async (_, id, flags, offered, hasWays) => {
  await driver.open('ItemInfoDialog', [own(id, 3), ...flags]);
  expect([buttons(), isVisible('boxBtn'), isVisible('boxChannel')]).toEqual([offered, offered.length > 0, hasWays]);
});

it('keeps the count within what is owned, and sends it once', async () => {
  vi.spyOn(dataHooks, 'totalProfit').mockReturnValue(1000);
  await driver.open('ItemInfoDialog', [own(GOLD_CARD, 3), true, true]);
  await driver.type('input', '99');
  expect([await driver.text('input'), await driver.text('labMoneyNum')]).toEqual(['3', '+18万']);
  await driver.tap('btnReduce');
  await driver.tap('btnUse');
  expect(sent.mock.calls).toEqual([[CmdCode.ItemUse, { itemRefId: GOLD_CARD, useCount: 2, extParams: '' }]]);
});

it('closes when the last one is gone', async () => {
  await driver.open('ItemInfoDialog', [own(TEA, 1), true, true]);
  ItemProxy.re.setItemNum(TEA, -1);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [TEA]);
  await driver.settle();
  expect(driver.views()).toEqual([]);
});

it('sells for the price of so many', async () => {
  await driver.open('ItemUseDialog', [own(TEA, 5), eUSE_DECOMPOSE.decompose]);
  await driver.tap('btnMax');
  expect(await driver.text('labGainNum')).toBe('1500');
  await driver.tap('btnUse');
  expect(sent).toHaveBeenCalledWith(CmdCode.ItemSale, { itemRefId: TEA, saleCount: 5 });
});

it('composes as many as the ingredients allow', async () => {
  own(THREAD, 50);
  await driver.open('ItemComposeDialog', [ItemComposeRefMgr.it.getItemComposeRefById(3)]);
  await driver.tap('btnMax');
  expect([await driver.text('lblNeed'), await driver.text('lblNum')]).toEqual(['50/40', '×2']);
  await driver.tap('btnUse');
  expect(sent).toHaveBeenCalledWith(CmdCode.ItemCompound, { refId: 3, count: 2 });
});

it('opens a gift only once something is chosen', async () => {
  const tip = vi.spyOn(gameHooks, 'showTips');
  own(GIFT, 2);
  await driver.open('ItemChooseGiftDialog', [GIFT]);
  await driver.settle();
  await driver.tap('btnUse');
  expect([tip.mock.calls, sent.mock.calls]).toEqual([[['请先选择一样']], []]);
  await driver.tap('listGift/1');
  await driver.tap('btnUse');
  expect(sent.mock.calls).toEqual([[CmdCode.ItemUse, { itemRefId: GIFT, useCount: 1, extParams: '{id:2}' }]]);
});

it('gives flowers to a friend', async () => {
  own(ROSE, 5);
  await driver.open('ItemFlowerUseDialog', [77, '小满']);
  await driver.settle();
  await driver.tap('btnMax');
  expect(await driver.text('labFriendship')).toBe('友谊 +5');
  await driver.tap('btnUse');
  expect(sent).toHaveBeenCalledWith(CmdCode.ItemUse, { itemRefId: ROSE, useCount: 5, extParams: '{id:77}' });
});

it('offers some gifts only for partners who are there', async () => {
  const tip = vi.spyOn(gameHooks, 'showTips').mockClear();
  const ownsPartner = vi.spyOn(dataHooks, 'ownsPartner').mockImplementation((id) => id === 103);
  own(FRIENDS_GIFT, 1);
  await driver.open('ItemChooseGiftDialog', [FRIENDS_GIFT]);
  await driver.settle();
  await driver.tap('listGift/1');
  await driver.tap('btnUse');
  expect([tip.mock.calls, sent.mock.calls]).toEqual([[['还没有这位伙伴'], ['请先选择一样']], []]);
  await driver.tap('listGift/0');
  await driver.tap('btnUse');
  expect(sent.mock.calls).toEqual([[CmdCode.ItemUse, { itemRefId: FRIENDS_GIFT, useCount: 1, extParams: '{id:7}' }]]);
  ownsPartner.mockRestore();
});

it.each([
  [
    [2, 0],
    [3, 1],
  ],
  [[2, 2], []],
])('tells which qualities were ticked: %j', async (taps, orders) => {
  const chosen = vi.fn();
  await driver.open('ItemSelectOrderDialog', [[5, 0, 2, 1], chosen]);
  await driver.settle();
  for (const index of taps) await driver.tap(`listQuality/${index}`);
  await driver.tap('btnOK');
  expect([chosen.mock.calls, driver.views()]).toEqual([[[orders]], []]);
  // Until then, opening it again would bring back the same one.
  await driver.until(() => !ViewMgr.it.getMediator('ItemSelectOrderDialog'));
});
