import { expect, it } from 'vitest';
import { WishTreeCostType } from '#protocol/net';
import { lotteryCost } from './LotteryRules';

const pool = {
  ticket: 200118,
  once: { id: 100002, count: 300 },
  ten: { id: 100002, count: 2805 },
  vipNeed: 4,
  vipWishTreeCostSubExt: 8000,
};
const { FreeSummon, OnceSummon, TenSummon } = WishTreeCostType;

it.each([
  ['a free draw', FreeSummon, 5, 0, 0, 0],
  ['one without tickets', OnceSummon, 0, 9, 0, 300],
  ['one with tickets', OnceSummon, 3, 0, 1, 0],
  ['ten with some tickets', TenSummon, 3, 3, 3, 1960],
  ['ten for a VIP', TenSummon, 3, 4, 3, 1568],
  ['ten with enough tickets', TenSummon, 12, 4, 10, 0],
])('%s takes tickets first, then money', (_, kind, tickets, vip, used, money) => {
  const { ticket, item } = lotteryCost(pool, kind, tickets, vip);
  expect([ticket.count, item.count]).toEqual([used, money]);
});
