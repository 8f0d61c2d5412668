import type { Player } from '../Player';
import { remember } from './remember';
import type { Sale } from './sellers';

export interface Order extends Sale {
  readonly payType: number;
  readonly price: number;
  readonly time: number;
}

const PAYABLE = 7 * 86_400_000;

/** What was ordered and is not paid for yet, by order id. */
const orders = remember<Record<string, Order>>('orders', () => ({}));

export function placeOrder(player: Player, id: string, order: Omit<Order, 'time'>): void {
  const own = orders(player);
  const now = player.world.clock.now();
  for (const [old, { time }] of Object.entries(own)) if (time < now - PAYABLE) delete own[old];
  own[id] = { ...order, time: now };
}

/** Takes an order that was paid for: it is delivered once, however often its payment is reported. */
export function takeOrder(player: Player, id: string, paid: number): Order | undefined {
  const own = orders(player);
  const order = Object.hasOwn(own, id) ? own[id] : undefined;
  if (order?.price !== paid) return undefined;
  delete own[id];
  return order;
}
