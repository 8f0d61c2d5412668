import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { dataHooks } from '../hooks';
import { CommonProxy } from '../player/CommonProxy';
import { pack } from '../ref/packedTable';
import { RefLoader } from '../ref/RefLoader';
import { fullRow } from '../ref/table';
import { itemRef } from '../ref/tables/tables';
import { BagProxy } from './BagProxy';
import { ItemProxy } from './ItemProxy';
import { ItemUtils } from './ItemUtils';
import { ItemVO } from './ItemVO';

const MONEY = 100001;
const TEA = 200305;
const SOFA = 200521;
const CART = 200502;
const FLOWER = 200127;

const rows = [
  { refId: MONEY, type: 3, name: '银票' },
  { refId: TEA, type: 1, name: '龙井', order: 3, maxPile: 2, price: '1_100001_300,1_200305_1' },
  { refId: SOFA, type: 16, name: '贵妃榻', order: 4 },
  { refId: CART, type: 30, name: '画舫' },
  { refId: FLOWER, type: 27, name: '蔷薇', useType: 1, effectType: 8 },
];
RefLoader.it.put({
  ItemRef: pack(
    Object.keys(itemRef.columns),
    rows.map((row) => fullRow(itemRef, row)),
  ),
  RewardGroupRef: [
    6,
    'index',
    'rewardGroupId',
    'itemId',
    'amount',
    'weight',
    'isShowPreview',
    1,
    5,
    TEA,
    2,
    70,
    1,
    2,
    5,
    MONEY,
    9,
    30,
    0,
  ],
});

const heard: unknown[][] = [];
const stack = (itemRefId: number, count: number, more: MessageBody<CmdItemVO> = {}): MessageBody<CmdItemVO> => ({
  itemRefId,
  count,
  ...more,
});
const gift = (uuid: string, count: number, more = {}): MessageBody<CmdItemVO> =>
  stack(200181, count, { itemType: CmdItemType.cdkeyGift, ext: JSON.stringify({ uuid, ...more }) });

let server: FakeServer;

beforeEach(() => {
  server = connectFakeServer();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  registerProxies([ItemProxy, BagProxy]);
  vi.spyOn(AppFacade.it, 'sendNotification').mockImplementation((name, body) => void heard.push([name, body]));
  heard.length = 0;
});
afterEach(() => vi.restoreAllMocks());

const own = async (...item: MessageBody<CmdItemVO>[]): Promise<void> => {
  server.answer(CmdCode.ItemList, { item });
  await ItemProxy.re.sendItemList([CmdItemType.item]);
  heard.length = 0;
};

describe('ItemProxy', () => {
  it('merges equal items when the server sends the bag', async () => {
    await own(
      stack(TEA, 2),
      stack(MONEY, 2 ** 40),
      stack(TEA, 3),
      gift('a', 1),
      stack(9, 1, { itemType: CmdItemType.cdkeyGift, ext: '{' }),
    );
    expect(ItemProxy.re.getItemVOs().map(({ itemRefId, count }) => [itemRefId, count])).toEqual([
      [TEA, 5],
      [MONEY, 2 ** 40],
    ]);
    expect([ItemProxy.re.getCdkGifts().length, ItemProxy.re.hasCdkGiftsRp()]).toEqual([1, true]);
  });

  it('updates item counts from a broadcast', async () => {
    await own(stack(TEA, 5));
    const ids = vi.fn();
    EventCenter.ED.on(String(CmdCode.ItemBc), ids, ids);
    const sofa = stack(SOFA, 3, { itemType: CmdItemType.furniture });
    server.tell(CmdCode.ItemBc, { itemList: [stack(TEA, 0), sofa, gift('a', 0)] });
    EventCenter.ED.offAllCaller(ids);
    expect([ItemProxy.re.hasItem(TEA), ItemProxy.re.getCount(TEA), ItemProxy.re.getFurnitureCount(4)]).toEqual([
      true,
      0,
      3,
    ]);
    expect(heard.map(([name]) => name)).toEqual([
      NotifyName.ItemRefresh,
      NotifyName.ItemRefresh,
      CmdCode.ItemBc,
      NotifyName.MANOR_FURNITURE_COUNT,
    ]);
    expect(ids.mock.calls).toEqual([[[TEA, SOFA, 200181]]]);
  });

  it('notifies listeners of items that changed while the client was disconnected', async () => {
    await own(stack(TEA, 5), stack(SOFA, 1), stack(MONEY, 7));
    server.answer(CmdCode.ItemList, { item: [stack(TEA, 5), stack(MONEY, 9)] });
    await ItemProxy.re.sendItemList([CmdItemType.item]);
    expect(heard).toContainEqual([CmdCode.ItemBc, [MONEY, SOFA]]);
  });

  it('removes gift codes that expired while the client was disconnected', async () => {
    await own(stack(TEA, 5), gift('old', 1), gift('new', 1));
    server.answer(CmdCode.ItemList, { item: [stack(TEA, 5), gift('new', 1)] });
    await ItemProxy.re.sendItemList([CmdItemType.item]);
    expect(ItemProxy.re.getCdkGifts().map(({ cdkInfo }) => cdkInfo?.uuid)).toEqual(['new']);
    expect(heard).toContainEqual([CmdCode.ItemBc, [200181]]);
  });

  it('removes expired gift codes each hour, after syncing the server time', async () => {
    vi.mocked(AppFacade.it.sendNotification).mockRestore();
    registerProxies([CommonProxy]);
    const now = TimerUtils.serverTime;
    await own(
      gift('old', 1, { expiration: `${now + 1000}` }),
      gift('new', 1, { expiration: now + 9e6 }),
      gift('never', 1),
    );
    server.answer(CmdCode.HeartBeat, { systemStamp: now + 1000 });
    server.tell(CmdCode.HourRefreshBc, { hour: 3 });
    await vi.waitFor(() => expect(ItemProxy.re.getCdkGifts().map(({ cdkInfo }) => cdkInfo?.uuid)).toEqual(['new']));
  });

  it('splits items into stacks for the bag view', async () => {
    await own(stack(TEA, 5), stack(SOFA, 7), stack(MONEY, 0));
    const counts = BagProxy.re
      .getBagItemVOs(ItemProxy.re.getItemVOs())
      .map(({ itemRefId, count }) => [itemRefId, count]);
    expect(counts).toEqual([
      [TEA, 2],
      [TEA, 2],
      [TEA, 1],
      [SOFA, 7],
    ]);
  });

  it('clears items, gift codes and furniture counts at logout', async () => {
    await own(stack(SOFA, 3, { itemType: CmdItemType.furniture }), gift('a', 1));
    ItemProxy.re.clear();
    expect([
      ItemProxy.re.getItemVOs().length,
      ItemProxy.re.getCdkGifts().length,
      ItemProxy.re.getFurnitureCount(4),
    ]).toEqual([0, 0, 0]);
  });

  it.each([
    [TEA, 1, [CmdCode.ItemUse, [TEA, 2]]],
    [FLOWER, 0, undefined],
  ])('opens a reward dialog after the use of item %i, unless the item is a flower', async (id, popups, told) => {
    const reward = vi.spyOn(dataHooks, 'showReward');
    server.answer(CmdCode.ItemUse, { itemRefId: id, reward: [stack(MONEY, 5)] });
    await ItemProxy.re.sendItemUse(id, 2);
    expect([reward.mock.calls.length, heard.find(([name]) => name === CmdCode.ItemUse)]).toEqual([popups, told]);
  });
});

describe('rewards and costs', () => {
  const read = (items: readonly ItemVO[]) => items.map(({ itemRefId, count }) => `${itemRefId}x${count}`).join(' ');

  it.each([
    ['', ''],
    ['1_100011_5,1_100002_5', '100011x5 100002x5'],
  ])('parses the reward text "%s"', (text, items) => expect(read(ItemUtils.design2itemList(text))).toBe(items));

  it('lists the possible items of a reward group in a preview', () => {
    const preview = ItemUtils.getPreviewItem('1_100001_3,2_5_1,7_1_1');
    expect([read(preview), preview[1]!.rewardGroupWeight]).toEqual([`${MONEY}x3 ${TEA}x2`, 70]);
  });

  it('sums the sale prices of several items', () => {
    expect(read(ItemUtils.itemSell([new ItemVO(TEA, 2), new ItemVO(TEA, 1)]))).toBe(`${MONEY}x900 ${TEA}x3`);
  });

  it('uses default values for an item that is missing in the item table', () => {
    const item = new ItemVO().design2client('2_5001_1');
    expect(item).toMatchObject({ itemRefId: 5001, count: 1, rewardGroup: true, type: -1, order: 0, itemName: '' });
    expect([item.getItemIcon(), item.getBagCount()]).toEqual(['', 0]);
  });

  it.each([
    ['1_200305_5', 1, 1, []],
    ['1_200305_5', 2, 1, [0]],
    ['1_200305_1,1_100001_10', 3, 2, [1]],
    ['', 9, 9, []],
  ])('checks if players can pay "%s" for %i purchases at %i times the price', async (cost, times, multiple, short) => {
    await own(stack(TEA, 6), stack(MONEY, 59));
    const found: number[] = [];
    expect(ItemUtils.isCostEnough(cost, times, multiple, (index) => found.push(index))).toBe(short.length === 0);
    expect(found).toEqual(short);
  });

  it("shows which item is missing when the player can't pay a cost", async () => {
    await own();
    const tip = vi.spyOn(gameHooks, 'showTips');
    const info = vi.spyOn(dataHooks, 'showItemInfo');
    expect(ItemUtils.checkAndShowConsumeEnough('1_100001_1')).toBe(false);
    expect(info).not.toHaveBeenCalled();
    ItemUtils.checkAndShowConsumeEnough('1_200305_1');
    expect([tip.mock.calls, info.mock.calls.length]).toEqual([[['银票不足'], ['龙井不足']], 1]);
  });

  it("doesn't count vehicles in use as owned", () => {
    vi.spyOn(dataHooks, 'idleVehicles').mockReturnValue(1);
    expect(ItemUtils.getResItemNum(CART)).toBe(1);
  });
});
