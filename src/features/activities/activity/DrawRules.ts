import type { Goods } from '#data/item/rewardText';

/** Calculates the cost of lottery draws: one ticket each while the player has tickets, then `price` per draw. */
export function drawCost(ticket: number, price: Goods, owned: number, times: number): Goods[] {
  const tickets = Math.min(times, owned);
  const cost = [
    { id: price.id, count: price.count * (times - tickets) },
    { id: ticket, count: tickets },
  ];
  return cost.filter(({ count }) => count > 0);
}
