import { pickRandom } from '#framework/util/pickRandom';
import { CmdPayType } from '#protocol/net';
import { grant, items } from '#world/kit/goods';
import { products } from '#world/kit/products';
import { sellerOf } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import { simulatePayment } from '#world/testing/simulatePayment';

const PAY_TYPES = Object.values(CmdPayType).filter((type) => typeof type === 'number');

/** Gives the player a random item that the client hasn't requested. */
export function grantRandomItem(player: Player, random: () => number): void {
  const { refId } = items[Math.floor(random() * items.length)]!;
  grant(player, [{ id: refId, count: 1 + Math.floor(random() * 20) }]);
}

/** Simulates the payment for a random product that is currently on sale for the player. */
export function buyRandomProduct(player: Player, random: () => number): void {
  for (let tries = 0; tries < 1000; tries++) {
    const payType = pickRandom(PAY_TYPES, random)!;
    const productId = pickRandom(products, random)!.payConfig.rechargeId;
    const param = random() < 0.3 ? '' : `${1 + Math.floor(random() * 40)}`;
    if (sellerOf(payType)?.check(player, { productId, param })) {
      simulatePayment(player, productId, payType, param);
      return;
    }
  }
}
