import { beforeEach, expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { GameLog } from '#framework/log/loggers';
import type { PackInfo, PackRow } from '../cell/PackRow';
import { kitHooks } from '../hooks';
import { type Pack, type PackPrice, showPack } from './pack';

const buy = vi.fn(async () => {});
const order = vi.fn(async () => true);
const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
const recharge = vi.spyOn(kitHooks, 'showRecharge').mockReturnValue();
const button = {} as Node;

interface Shown extends PackInfo {
  readonly price: string | ItemVO | null;
  readonly vip: string;
}

function shown(price: PackPrice, more: Partial<Pack> = {}): Shown {
  const row = {
    price: { show: (asked: Shown['price']) => void (said = asked) },
    lbVip: { text: '' },
    listItem: {},
    show: (given: PackInfo) => void (info = given),
  };
  let said: Shown['price'] = null;
  let info!: PackInfo;
  showPack(row as unknown as PackRow, { name: '花束', rewards: [new ItemVO(100001, 1)], price, buy, ...more });
  return { ...info, price: said, vip: row.lbVip.text };
}

beforeEach(() => {
  vi.clearAllMocks();
  Object.assign(kitHooks, {
    watchAd: async () => false,
    moneyOffer: (id: number) => (id === 7 ? { price: '¥6', amount: 6, vip: '贵宾经验 +60' } : null),
    order,
  });
});

it.each<[string, PackPrice, Partial<Pack>, unknown, string, number]>([
  ['free', 'free', {}, null, 'open', 1],
  ['rewarded video that the player cancels', 'ad', {}, null, 'open', 0],
  ['real money', { product: 7, refId: 3 }, {}, '¥6', 'open', 0],
  ['real money, but the player cancels', { product: 7 }, { asks: async () => false }, '¥6', 'open', 0],
  ['free after enough payments', { charge: 30, charged: 30 }, {}, null, 'open', 1],
  ['not enough payments yet', { charge: 60, charged: 30 }, {}, '30/60', 'open', 0],
  ['sold out and locked', 'free', { left: 0, locked: '5级开放' }, null, 'soldOut', 0],
  ['locked', 'free', { locked: '5级开放' }, null, 'locked', 0],
])(
  'shows the price of a pack, and buys the pack on a tap only if allowed: %s',
  async (name, price, more, label, state, bought) => {
    const info = shown(price, more);
    expect([info.price, info.state]).toEqual([label, state]);
    info.buy(button);
    await new Promise((resolve) => setTimeout(resolve));
    expect(buy).toHaveBeenCalledTimes(bought);
    expect(tips).toHaveBeenCalledTimes(more.locked ? 1 : 0);
    expect(order.mock.calls).toEqual(name === 'real money' ? [[price]] : []);
    expect(recharge).toHaveBeenCalledTimes(info.price === '30/60' ? 1 : 0);
  },
);

it("shows the details of the missing item if the player can't pay for a pack", () => {
  const detail = vi.spyOn(ItemUtils, 'showCustomItemDetail').mockReturnValue();
  const price = new ItemVO(200067, 1);
  shown({ items: [price] }).buy(button);
  expect(detail).toHaveBeenCalledWith(price, { tap: { target: button } });
});

it('shows a badge on free packs, and on other packs only on request', () => {
  const price = { items: [new ItemVO(100001, 1)] };
  const packs = [shown('free'), shown(price), shown(price, { calls: true })];
  expect(packs.map(({ calls }) => calls)).toEqual([true, false, true]);
});

it('formats how many packs are left', () => {
  const limits = [{}, { left: 2, limit: '剩余' }, { left: 2, most: 3, limit: '剩余' }, { left: 2, note: '明日再来' }];
  expect(limits.map((limit) => shown('free', limit).left)).toEqual(['', '剩余2', '剩余2/3', '明日再来']);
});

it('shows the unit of the total that players must have paid for a free pack', () => {
  const prices = [30, 60].map((charged) => shown({ charge: 60, charged }));
  expect(prices.map(({ price, vip }) => [price, vip])).toEqual([
    ['30/60', '贵宾经验'],
    [null, ''],
  ]);
});

it('shows the price and the VIP experience of a product if they are known', () => {
  const logged = vi.spyOn(GameLog, 'error').mockImplementation(() => {});
  expect([7, 8].map((product) => shown({ product })).map(({ price, vip }) => [price, vip])).toEqual([
    ['¥6', '贵宾经验 +60'],
    ['购买', ''],
  ]);
  expect(logged.mock.calls).toEqual([['礼包计费点=8未配置！']]);
});
