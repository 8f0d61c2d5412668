import type { RowOf } from '#data/ref/table';
import type { limitLotteryExchangeRef, limitLotteryGiftRef, limitLotteryTaskRef } from './tables';

/** What client and world agree on about the lottery of clothes. */

interface Goods {
  readonly id: number;
  readonly count: number;
}

/** The price of draws that no ticket pays for, then the tickets. */
export function drawCost(ticket: number, price: Goods, owned: number, times: number): Goods[] {
  const tickets = Math.min(times, owned);
  const cost = [
    { id: price.id, count: price.count * (times - tickets) },
    { id: ticket, count: tickets },
  ];
  return cost.filter(({ count }) => count > 0);
}

// Its tables in the words of all activities

export function giftOf(gift: RowOf<typeof limitLotteryGiftRef>) {
  const { giftId: refId, desc: name, buyLimit: most, cost: price, vipExp: charge, ...row } = gift;
  return { ...row, refId, name, most, price, charge };
}

export const exchangeOf = ({ cost: price, count: most, ...row }: RowOf<typeof limitLotteryExchangeRef>) => ({
  ...row,
  price,
  most,
});

/** Its tasks are open on all days. */
export const questOf = ({ refId, typeDesc: desc, ...row }: RowOf<typeof limitLotteryTaskRef>) => ({
  ...row,
  sevenDayGoalTaskRefId: refId,
  desc,
  days: 1,
  type: 0,
});
