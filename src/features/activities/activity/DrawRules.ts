import type { Goods } from '#data/item/rewardText';

/**
 * Calculates the cost of `times` lottery draws. Each draw uses up one of the player's tickets (`owned`); draws without
 * a ticket cost `price`. Used by the client and the local server.
 */
export function drawCost(ticket: number, price: Goods, owned: number, times: number): Goods[] {
  const tickets = Math.min(times, owned);
  const cost = [
    { id: price.id, count: price.count * (times - tickets) },
    { id: ticket, count: tickets },
  ];
  return cost.filter(({ count }) => count > 0);
}
