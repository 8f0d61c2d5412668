import type { Goods } from '#data/item/rewardText';

/** What draws cost, for client and world: the price of those that no ticket pays for, then the tickets. */
export function drawCost(ticket: number, price: Goods, owned: number, times: number): Goods[] {
  const tickets = Math.min(times, owned);
  const cost = [
    { id: price.id, count: price.count * (times - tickets) },
    { id: ticket, count: tickets },
  ];
  return cost.filter(({ count }) => count > 0);
}
