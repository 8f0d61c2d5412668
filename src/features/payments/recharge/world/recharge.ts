import { randomUUID } from 'node:crypto';
import { vipLevelRef } from '#features/payments/vip/tables';
import { vipLevelAt } from '#features/payments/vip/VipRules';
import { raiseLevel } from '#features/town/funcOpen/world/levels';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { isRechargeOpen, PAYMENTS_CLOSED } from '#world/http/configuration';
import { definePlayerState } from '#world/kit/defineState';
import { DIAMONDS, grant } from '#world/kit/goods';
import { type Order, placeOrder } from '#world/kit/orders';
import { type Product, productOf, products } from '#world/kit/products';
import { recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { registerSeller, type Seller, sellerOf } from '#world/kit/sellers';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const vipLevels = loadRows(vipLevelRef);

/** Number of purchases by product id. */
const bought = definePlayerState<Record<number, number>>('recharge', () => ({}));

interface Charged {
  vipExp: number;
  day: number;
  /** Today's payments in the local currency. */
  money: number;
  todayExp: number;
}

const charges = definePlayerState<Charged>('charged', () => ({ vipExp: 0, day: 0, money: 0, todayExp: 0 }));

/** The player's payments, in total and today. Resets today's payments when a new day begins. */
function playerPayments(player: Player): Charged {
  const own = resetDaily(charges(player), player.world, { money: 0, todayExp: 0 });
  // Some players start with a VIP level that they haven't paid for: raise their VIP experience to the minimum of that
  // level.
  own.vipExp = Math.max(own.vipExp, vipLevels.get(player.record.vipLevel)?.vipScore ?? 0);
  return own;
}

/** VIP experience that the player has gained from payments today. */
export const vipExpToday = (player: Player): number => playerPayments(player).todayExp;

function addPayment(player: Player, { price, vipExp }: Product['payConfig']): void {
  const own = playerPayments(player);
  own.vipExp += vipExp;
  own.money += price;
  own.todayExp += vipExp;
  tellCharged(player, own);
  const level = vipLevelAt(vipLevels, own.vipExp);
  if (level > player.record.vipLevel) raiseLevel(player, 'vipLevel', level);
}

/** Converts a player's payment totals to the payment fields of the player's profile. */
const profileOf = ({ vipExp, money, todayExp }: Charged) => ({
  vipExp,
  cumulativeChargeDaily: money,
  cumulativeChargeDailyVipExp: todayExp,
  cumulativeChargeVipExp: vipExp,
});

const tellCharged = (player: Player, own: Charged): void =>
  player.tell(CmdCode.PlayerBc, {
    attr: Object.entries(profileOf(own)).map(([key, int64Value]) => ({ key, type: 'int64', int64Value })),
  });

const DIAMONDS_PER_YUAN = 10;

/**
 * Returns the order to deliver: the normal diamond pack if the player has already received the doubled pack. Players
 * can place several orders before they pay the first.
 */
function replaceDoubled(player: Player, order: Order): Order {
  const { payType, productId } = order;
  if (payType !== CmdPayType.DoubleDiamond || !bought(player)[productId]) return order;
  const price = productOf(productId)?.payConfig.price;
  const plain = products.find((one) => one.payType === CmdPayType.Diamond && one.payConfig.price === price);
  return plain ? { ...order, payType: plain.payType, productId: plain.id } : order;
}

/**
 * Delivers a paid order, even if the product isn't for sale any more. If the product no longer exists, grants diamonds
 * instead. `close` deletes the order.
 */
function deliver(player: Player, paid: Order, close = (): void => {}): void {
  const order = replaceDoubled(player, paid);
  const seller = sellerOf(order.payType);
  const product = productOf(order.productId);
  if (!product || !seller || (seller.find && !seller.find(order))) {
    grant(player, [{ id: DIAMONDS, count: order.price * DIAMONDS_PER_YUAN }]);
    close();
    return;
  }
  // Delete the order only after the delivery: if the delivery fails, the payment service can report the payment again.
  // Delete it before the next steps, so that their errors can't cause a second delivery.
  seller.deliver(player, order);
  close();
  const { payConfig } = product;
  const times = bought(player);
  times[order.productId] = (times[order.productId] ?? 0) + 1;
  addPayment(player, payConfig);
  player.tell(CmdCode.PaySuccess, { payChannelInfo: { key: `${order.productId}`, payTimes: times[order.productId] } });
  recordAction(player, 'charge', payConfig.price, order.payType);
}

/** Creates a `Seller` for the diamond packs of a pay type. Players can buy each pack `most` times. */
const createDiamondSeller = (payType: number, most: number): Seller => ({
  check: (player, { productId }) =>
    productOf(productId)?.payType === payType && (bought(player)[productId] ?? 0) < most,
  deliver(player, { productId }) {
    const { priceDiamond, giftDiamond } = productOf(productId)!.payConfig;
    grant(player, [{ id: DIAMONDS, count: priceDiamond + giftDiamond }]);
  },
});

/** Maximum length of an order's `param`. Prevents huge texts on disk: unpaid orders are kept for weeks. */
const MAX_PARAM_LENGTH = 50;

export const requestHandlers: Handlers = {
  [CmdCode.ProductInfo]: (player) => ({
    infos: Object.entries(bought(player)).map(([key, payTimes]) => ({ key, payTimes })),
  }),
  [CmdCode.GetGameOrderId]: (player, { payType, productId, param }) => {
    // Refuse the order early: saving it would write the whole save file, during which no player gets an answer.
    if (!isRechargeOpen(!!player.connection?.isForwarded)) throw new Refusal(PAYMENTS_CLOSED);
    const product = productOf(productId);
    const isOffered = param.length <= MAX_PARAM_LENGTH && sellerOf(payType)?.check(player, { param, productId });
    if (!product || !isOffered) throw new Refusal('现在不能购买');
    const gameOrderId = randomUUID();
    placeOrder(player, gameOrderId, { payType, productId, price: product.payConfig.price, param });
    return { gameOrderId };
  },
};

registerSeller(CmdPayType.Diamond, createDiamondSeller(CmdPayType.Diamond, Number.POSITIVE_INFINITY));
registerSeller(CmdPayType.DoubleDiamond, createDiamondSeller(CmdPayType.DoubleDiamond, 1));

export function start(world: World): void {
  world.events.on('paid', deliver);
  world.events.on('profile', (player, record) => void Object.assign(record, profileOf(playerPayments(player))));
  world.clock.each('day', () => {
    for (const player of world.online()) tellCharged(player, playerPayments(player));
  });
}
