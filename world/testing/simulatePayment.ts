import { CmdPayType } from '#protocol/net';
import { productOf } from '../kit/products';
import type { Player } from '../Player';

/** Lets the payment service have the money for a product, as if she had ordered it. */
export function simulatePayment(player: Player, productId: number, payType = CmdPayType.Diamond, param = ''): void {
  const { price } = productOf(productId)!.payConfig;
  player.world.events.emit('paid', player, { payType, productId, price, param, time: 0 });
}
