import { expect, it } from 'vitest';
import { WishTreeCostType } from '#protocol/net';
import { isLotteryOpen, lotteryCost } from './LotteryRules';

const pool = {
  sort: 0,
  ticket: 200118,
  once: { id: 100002, count: 300 },
  ten: { id: 100002, count: 2805 },
  vipNeed: 4,
  vipWishTreeCostSubExt: 8000,
};
const { FreeSummon, OnceSummon, TenSummon } = WishTreeCostType;

const tree = { ...pool, sort: 1, ten: { id: 100002, count: 2800 }, vipNeed: 0, vipWishTreeCostSubExt: 9000 };

it.each([
  ['a free draw', FreeSummon, 5, 0, 0, 0],
  ['one draw without tickets', OnceSummon, 0, 9, 0, 300],
  ['one draw with tickets', OnceSummon, 3, 0, 1, 0],
  ['ten draws with three tickets', TenSummon, 3, 3, 3, 1960],
  ['ten draws with three tickets and a VIP discount', TenSummon, 3, 4, 3, 1568],
  ['ten draws with enough tickets', TenSummon, 12, 4, 10, 0],
])('calculates the price of lottery draws: %s', (_, kind, tickets, vip, used, money) => {
  const { ticket, item } = lotteryCost(pool, kind, tickets, vip);
  expect([ticket.count, item.count]).toEqual([used, money]);
});

it('requires a ticket if a lottery has no price for a single draw', () => {
  const { ticket, item } = lotteryCost({ ...pool, once: { id: 0, count: 0 } }, OnceSummon, 0, 0);
  expect([ticket.count, item.count]).toEqual([1, 0]);
});

it.each([
  ['three tickets', 3, 0, 0, [3, 1710]],
  ['enough tickets', 10, 0, 0, [10, 0]],
  ['nine tickets', 9, 0, 0, [9, 90]],
  ['four tickets, VIP level too low for the discount', 4, 3, 2, [4, 1600]],
])('calculates the price of ten draws at the wish tree: %s', (_, coins, vipNeed, vip, paid) => {
  const { ticket, item } = lotteryCost({ ...tree, vipNeed }, TenSummon, coins, vip);
  expect([ticket.count, item.count]).toEqual(paid);
});

it('opens a lottery from its start time until its end time', () => {
  const pools = { poolTimeStart: 100, poolTimeEnd: 200 };
  expect([99, 100, 199, 200].map((now) => isLotteryOpen(pools, now))).toEqual([false, true, true, false]);
  expect(isLotteryOpen({ poolTimeStart: 0, poolTimeEnd: 0 }, 1)).toBe(true);
});
