import { DAY } from '../Clock';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import type { Sale } from './sellers';

export interface Order extends Sale {
  readonly payType: number;
  readonly price: number;
  readonly time: number;
}

const PAYMENT_PERIOD = 60 * DAY;

/** Unpaid orders by order id. */
const orders = definePlayerState<Record<string, Order>>('orders', () => ({}));

/** Saves an unpaid order to disk at once: the payment may follow immediately. Also deletes old unpaid orders. */
export function placeOrder(player: Player, id: string, order: Omit<Order, 'time'>): void {
  const own = orders(player);
  const { clock, store } = player.world;
  const now = clock.now();
  for (const [old, { time }] of Object.entries(own)) if (time < now - PAYMENT_PERIOD) delete own[old];
  own[id] = { ...order, time: now };
  store.save();
}

/** Delivers a paid order. Returns false if the order is unknown, was already delivered, or has another price. */
export function deliverOrder(player: Player, id: string, paid: number): boolean {
  const own = orders(player);
  const order = Object.hasOwn(own, id) ? own[id] : undefined;
  if (order?.price !== paid) return false;
  player.world.events.emit('paid', player, order, () => delete own[id]);
  return true;
}
