import { expect, it } from 'vitest';
import { CmdPayType } from '#protocol/net';
import { packRows } from './goodsRows';
import { normalizeGift, withoutUnusedConditions } from './RowRules';

const DIAMONDS = 100002;
const pack = { refId: 1, name: '', reward: '', price: '', most: 1, charge: 300 };
const seller = { charged: 300, count: () => 0, buy: async () => {} };

it.each<[string, object, object, unknown]>([
  ['total payments, for a player who has paid too little', {}, { charged: 299 }, { charge: 300, charged: 299 }],
  ['items', { price: `1_${DIAMONDS}_200`, productId: -1 }, {}, { items: [expect.objectContaining({ count: 200 })] }],
  ['real money', { productId: 7 }, {}, { product: 7 }],
  [
    'real money, with the payment type of the seller',
    { productId: 7 },
    { payType: CmdPayType.flopType },
    { product: 7, payType: CmdPayType.flopType, refId: 1 },
  ],
])('returns the price of a pack: %s', (_, goods, more, price) => {
  expect(packRows([{ ...pack, ...goods }], { ...seller, ...more })[0]?.price).toEqual(price);
});

it('sells a gift without a limit if its `buyLimit` is negative', () => {
  const gift = normalizeGift({ giftId: 1, desc: '', cost: '', buyLimit: -1, reward: '' });
  expect(packRows([gift], seller)[0]).not.toHaveProperty('left');
});

it("clears the prices that don't apply to the type of a gift", () => {
  const gifts = [1, 2, 3].map((type) => withoutUnusedConditions({ type, cost: '1_100002_5', chargeVipExp: 60 }));
  expect(gifts.map(({ cost, chargeVipExp }) => [cost !== '', chargeVipExp])).toEqual([
    [false, 0],
    [true, 0],
    [false, 60],
  ]);
});

it('locks packs that only contain keys the player no longer needs, unless free', () => {
  const useless = { itemId: 1, why: 'all is won' };
  const locked = (charged: number) =>
    packRows([{ ...pack, reward: '1_1_3' }], { ...seller, charged, useless })[0]?.locked;
  expect([299, 300].map(locked)).toEqual(['all is won', undefined]);
});
