import { CmdPayType } from '#protocol/net';
import { productOf } from '../kit/products';
import type { Player } from '../Player';

/** Delivers a product as if the player had ordered it and the payment service had confirmed the payment. */
export function simulatePayment(player: Player, productId: number, payType = CmdPayType.Diamond, param = ''): void {
  const { price } = productOf(productId)!.payConfig;
  player.world.events.emit('paid', player, { payType, productId, price, param, time: 0 });
}
