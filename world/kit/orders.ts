import { DAY } from '../Clock';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import type { Sale } from './sellers';

export interface Order extends Sale {
  readonly payType: number;
  readonly price: number;
  readonly time: number;
}

const PAYABLE = 60 * DAY;

/** What was ordered and is not paid for yet, by order id. */
const orders = definePlayerState<Record<string, Order>>('orders', () => ({}));

/** Written at once: she may pay the next moment, whatever happens to the world meanwhile. */
export function placeOrder(player: Player, id: string, order: Omit<Order, 'time'>): void {
  const own = orders(player);
  const { clock, store } = player.world;
  const now = clock.now();
  for (const [old, { time }] of Object.entries(own)) if (time < now - PAYABLE) delete own[old];
  own[id] = { ...order, time: now };
  store.save();
}

/** Delivers an order that was paid for: once, however often its payment is reported, and later when that failed. */
export function deliverOrder(player: Player, id: string, paid: number): boolean {
  const own = orders(player);
  const order = Object.hasOwn(own, id) ? own[id] : undefined;
  if (order?.price !== paid) return false;
  player.world.events.emit('paid', player, order, () => delete own[id]);
  return true;
}
