import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { mainlineFeature } from '#features/story/mainline/index';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { taskFeature } from '#features/town/task/index';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eUSE_DECOMPOSE } from '#framework/enums/items';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { ItemInfoDialogUI } from '#ui/item/ItemInfoDialog';
import { GetWayItem } from './view/item/GetWayItem';

const WAY = { name: '庄园', jumpClass: 0, showJump: 1, wxGameHide: 0 };
const GOLD_CARD = 200012;
const GIFT = 200303;
const FRIENDS_GIFT = 205034;
const TEA = 200305;
const FAN = 200311;
const THREAD = 200067;
const ROSE = 200127;
const BRICKS = 200110;

let server: FakeServer;

beforeAll(setUpViews);
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([ItemProxy]);
});

const own = (id: number, count: number): ItemVO => {
  ItemProxy.re.setItemNum(id, count);
  return new ItemVO(id, count);
};
const isVisible = (name: 'btnUse' | 'btnDecompose' | 'btnCompose' | 'boxBtn' | 'boxChannel' | 'boxCount'): boolean =>
  (ViewMgr.it.getTop()!.view as ItemInfoDialogUI)[name].visible;
const buttons = (): string[] => (['btnUse', 'btnDecompose', 'btnCompose'] as const).filter(isVisible);

it.each([
  ['item that can be sold', FAN, [true, true], ['btnDecompose'], false],
  ['item that can be used', GOLD_CARD, [true, true], ['btnUse'], true],
  ['ingredient of a recipe', THREAD, [true, true], ['btnCompose'], true],
  ['item opened outside of the bag', GOLD_CARD, [false, true], [], true],
])(
  'offers only possible actions (use, sell, compose) in the item dialog: %s',
  async (_, id, flags, offered, hasWays) => {
    await driver.open('ItemInfoDialog', [own(id, 3), ...flags]);
    expect([buttons(), isVisible('boxBtn'), isVisible('boxChannel')]).toEqual([offered, offered.length > 0, hasWays]);
  },
);

it('hides the "go" button of navigation targets that this client doesn\'t have', () => {
  const row = new GetWayItem();
  GetWayMgr.it.add({ 1101: 'BagView' });
  const hasButton = (id: number): boolean => {
    vi.spyOn(GetAwayRefMgr.it, 'getGetAwayRefById').mockReturnValue({ ...WAY, id });
    row.setData(id);
    return row.btnGO.visible;
  };
  expect([1101, 1102].map(hasButton)).toEqual([true, false]);
});

it.each([
  ['the activity itself', 5019, 5019],
  ['a part of the activity', 12532, 5099],
])("locks an item's source while its activity is closed: %s", (_, place, activity) => {
  const row = new GetWayItem();
  const says = (isOn: boolean): string => {
    vi.spyOn(MainCityIconCustomChecker, 'isShowIcon').mockImplementation(({ refId }) => isOn || refId !== activity);
    vi.spyOn(GetAwayRefMgr.it, 'getGetAwayRefById').mockReturnValue({ ...WAY, id: place, jumpClass: place });
    row.setData(place);
    return row.lbClosed.text;
  };
  expect([says(false), says(true)]).toEqual(['活动期间开放', '']);
});

it("unlocks an item's source when its activity begins", () => {
  const row = new GetWayItem();
  const isShown = vi.spyOn(MainCityIconCustomChecker, 'isShowIcon').mockReturnValue(false);
  vi.spyOn(GetAwayRefMgr.it, 'getGetAwayRefById').mockReturnValue({ ...WAY, id: 5019, jumpClass: 5019 });
  row.setData(5019);
  expect(row.imgLock.visible).toBe(true);
  isShown.mockReturnValue(true);
  AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
  expect(row.imgLock.visible).toBe(false);
});

it("labels an item's source as finished when its story or tasks are completed", () => {
  registerProxies([MainlineProxy, TaskProxy]);
  for (const { plug } of [mainlineFeature, taskFeature]) plug?.();
  const story = vi.spyOn(MainlineProxy.re, 'isAllFinished').mockReturnValue(false);
  const target = vi.spyOn(TaskProxy.re, 'getMakeMoneyTask').mockReturnValue(1);
  const says = (): string[] =>
    [eOpenRefId.main, eOpenRefId.makeMoney].map((place) => {
      vi.spyOn(GetAwayRefMgr.it, 'getGetAwayRefById').mockReturnValue({ ...WAY, id: place, jumpClass: place });
      const row = new GetWayItem();
      row.setData(place);
      return row.lbClosed.text;
    });
  expect(says()).toEqual(['', '']);
  story.mockReturnValue(true);
  target.mockReturnValue(0);
  expect(says()).toEqual(['已经全部完成', '已经全部完成']);
});

it('limits the number of items to use to the owned number', async () => {
  vi.spyOn(dataHooks, 'totalProfit').mockReturnValue(1000);
  await driver.open('ItemInfoDialog', [own(GOLD_CARD, 3), true, true]);
  await driver.type('input', '99');
  expect([await driver.text('input'), await driver.text('labMoneyNum')]).toEqual(['3', '+18万']);
  await driver.tap('btnReduce');
  await driver.tap('btnUse');
  expect(server.asked).toEqual([[CmdCode.ItemUse, { itemRefId: GOLD_CARD, useCount: 2, extParams: '' }]]);
});

it('closes the item dialog when the last item is used up', async () => {
  await driver.open('ItemInfoDialog', [own(TEA, 1), true, true]);
  ItemProxy.re.setItemNum(TEA, -1);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [TEA]);
  await driver.settle();
  expect(driver.views()).toEqual([]);
});

it('keeps the dialog of an unowned item open when the player gets other items', async () => {
  await driver.open('ItemInfoDialog', [new ItemVO(GOLD_CARD), false, true]);
  own(TEA, 1);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [TEA]);
  await driver.settle();
  expect([driver.views(), isVisible('boxChannel'), isVisible('boxCount')]).toEqual([['ItemInfoDialog'], true, false]);
});

it.each([
  ['ItemUseDialog', () => [new ItemVO(GOLD_CARD)], GOLD_CARD, '使用'],
  ['ItemChooseGiftDialog', () => [GIFT], GIFT, '确定'],
  ['ItemFlowerUseDialog', () => [77, '小满'], ROSE, '确定'],
])("dialog %s opens the sources of an item that the player doesn't own", async (view, args, id, label) => {
  const shown = vi.spyOn(dataHooks, 'showItemInfo').mockClear();
  await driver.open(view, args());
  expect(await driver.text('btnUse')).toBe('获取');
  await driver.tap('btnUse');
  expect([shown.mock.calls.map(([item]) => item.itemRefId), server.asked]).toEqual([[id], []]);
  own(id, 1);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [id]);
  expect([await driver.text('btnUse'), await driver.text('input')]).toEqual([label, '1']);
});

it.each([
  ['ItemComposeDialog', () => [ItemComposeRefMgr.it.getItemComposeRefById(3)], THREAD],
  ['ItemFlowerUseDialog', () => [77, '小满'], ROSE],
])('%s keeps the chosen count when the player gets more items', async (view, args, id) => {
  own(id, 100);
  await driver.open(view, args());
  await driver.tap('btnAdd');
  own(id, 100);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [id]);
  await driver.settle();
  const chosen = await driver.text('input');
  await driver.tap('btnMax');
  expect([chosen, Number(await driver.text('input'))]).toEqual(['2', id === ROSE ? 200 : 10]);
});

it('multiplies the sale price by the chosen count', async () => {
  await driver.open('ItemUseDialog', [own(TEA, 5), eUSE_DECOMPOSE.decompose]);
  await driver.tap('btnMax');
  expect(await driver.text('labGainNum')).toBe('1500');
  await driver.tap('btnUse');
  expect(server.asked).toEqual([[CmdCode.ItemSale, { itemRefId: TEA, saleCount: 5 }]]);
});

it('limits the number of composed items to the owned ingredients', async () => {
  own(THREAD, 50);
  await driver.open('ItemComposeDialog', [ItemComposeRefMgr.it.getItemComposeRefById(3)]);
  await driver.tap('btnMax');
  expect([await driver.text('lblNeed'), await driver.text('lblNum')]).toEqual(['50/40', '×2']);
  await driver.tap('btnUse');
  expect(server.asked).toEqual([[CmdCode.ItemCompound, { refId: 3, count: 2 }]]);
  await driver.settle();
  expect(await driver.text('input')).toBe('1');
});

it('opens a gift only after the player has chosen a reward', async () => {
  const tip = vi.spyOn(gameHooks, 'showTips');
  own(GIFT, 2);
  await driver.open('ItemChooseGiftDialog', [GIFT]);
  await driver.settle();
  await driver.tap('btnUse');
  expect([tip.mock.calls, server.asked]).toEqual([[['请先选择一样']], []]);
  await driver.tap('listGift/1');
  await driver.tap('btnUse');
  expect(server.asked).toEqual([[CmdCode.ItemUse, { itemRefId: GIFT, useCount: 1, extParams: '{id:2}' }]]);
});

it('gives flowers to a friend', async () => {
  own(ROSE, 5);
  await driver.open('ItemFlowerUseDialog', [77, '小满']);
  await driver.settle();
  await driver.tap('btnMax');
  expect(await driver.text('labFriendship')).toBe('友谊 +5');
  await driver.tap('btnUse');
  expect(server.asked).toEqual([[CmdCode.ItemUse, { itemRefId: ROSE, useCount: 5, extParams: '{id:77}' }]]);
});

it('offers partner tokens from a gift only for partners that the player owns', async () => {
  const tip = vi.spyOn(gameHooks, 'showTips').mockClear();
  const ownsPartner = vi.spyOn(dataHooks, 'ownsPartner').mockImplementation((id) => id === 103);
  own(FRIENDS_GIFT, 1);
  await driver.open('ItemChooseGiftDialog', [FRIENDS_GIFT]);
  await driver.settle();
  await driver.tap('listGift/1');
  await driver.tap('btnUse');
  expect([tip.mock.calls, server.asked]).toEqual([[['还没有这位伙伴'], ['请先选择一样']], []]);
  await driver.tap('listGift/0');
  // A tap on an unavailable reward keeps the previous selection.
  await driver.tap('listGift/1');
  await driver.tap('btnUse');
  expect(server.asked).toEqual([[CmdCode.ItemUse, { itemRefId: FRIENDS_GIFT, useCount: 1, extParams: '{id:7}' }]]);
  ownsPartner.mockRestore();
});

it.each([
  [
    [2, 0],
    [3, 1],
  ],
  [[2, 2], []],
])('returns the selected item qualities after taps on the rows %j', async (taps, orders) => {
  const chosen = vi.fn();
  await driver.open('ItemSelectOrderDialog', [[5, 0, 2, 1], chosen]);
  await driver.settle();
  for (const index of taps) await driver.tap(`listQuality/${index}`);
  await driver.tap('btnOK');
  expect([chosen.mock.calls, driver.views()]).toEqual([[[orders]], []]);
  // Wait until the dialog has closed: otherwise, the next test case would reuse it.
  await driver.until(() => !ViewMgr.it.getMediator('ItemSelectOrderDialog'));
});

it.each([
  ['has no guild', 0, {}, '加入商会后才能使用'],
  ['comes after the daily limit of builders is reached', 5, { constructPeopleNum: 10 }, '今天的工地已经站满了人'],
  ['has already helped to build today', 5, { constructPeopleNum: 10, isConstruct: true }, ''],
])('checks whether a player who %s can use construction materials for the guild', async (_, guildId, news, refusal) => {
  const tip = vi.spyOn(gameHooks, 'showTips').mockClear();
  registerProxies([GuildProxy]);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ guildId }));
  server.answer(CmdCode.GuildInfo, { guildInfo: { baseInfo: { level: 1 }, ...news } });
  await GuildProxy.re.sendGuildInfoReqMsg();
  await driver.open('ItemInfoDialog', [own(BRICKS, 1), true, true]);
  await driver.tap('btnUse');
  expect([tip.mock.calls, server.askedFor(CmdCode.ItemUse).length]).toEqual(refusal ? [[[refusal]], 0] : [[], 1]);
  GlobalData.dispose();
});
