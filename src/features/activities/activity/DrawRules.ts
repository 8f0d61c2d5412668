import type { Goods } from '#data/item/rewardText';

/**
 * Calculates the cost of lottery draws: the price of each draw for which the player has no ticket, then the tickets.
 * Used by the client and the local server.
 */
export function drawCost(ticket: number, price: Goods, owned: number, times: number): Goods[] {
  const tickets = Math.min(times, owned);
  const cost = [
    { id: price.id, count: price.count * (times - tickets) },
    { id: ticket, count: tickets },
  ];
  return cost.filter(({ count }) => count > 0);
}
