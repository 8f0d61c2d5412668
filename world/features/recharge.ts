import { randomUUID } from 'node:crypto';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '../handlers';
import { DIAMONDS, grant } from '../kit/goods';
import { placeOrder } from '../kit/orders';
import { products } from '../kit/products';
import { remember } from '../kit/remember';
import type { World } from '../world';

/** How often each product was bought, by recharge id. */
const bought = remember<Record<number, number>>('recharge', () => ({}));

export const handlers: Handlers = {
  [CmdCode.ProductInfo]: (player) => ({
    infos: Object.entries(bought(player)).map(([key, payTimes]) => ({ key, payTimes })),
  }),
  [CmdCode.GetGameOrderId]: (player, { productId, param }) => {
    const product = products.find(({ payConfig }) => payConfig.rechargeId === productId);
    if (!product) throw new Refusal('没有这件商品');
    const gameOrderId = randomUUID();
    placeOrder(player, gameOrderId, { productId, price: product.payConfig.price, param });
    return { gameOrderId };
  },
};

export function start(world: World): void {
  world.events.on('paid', (player, productId, param) => {
    const { payConfig } = products.find((product) => product.payConfig.rechargeId === productId)!;
    const times = bought(player);
    times[productId] = (times[productId] ?? 0) + 1;
    // An order with a parameter belongs to the feature that sold it, which delivers its own goods.
    if (!param) grant(player, [{ id: DIAMONDS, count: payConfig.priceDiamond + payConfig.giftDiamond }]);
    player.tell(CmdCode.PaySuccess, { payChannelInfo: { key: String(productId), payTimes: times[productId] } });
  });
}
