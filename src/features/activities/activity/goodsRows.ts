import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import type { ExchangeOffer } from '#kit/view/exchange';
import type { Pack, PackPrice } from '#kit/view/pack';
import type { CmdPayType } from '#protocol/net';
import { containsOnly } from './RowRules';

/**
 * Offer of an activity: `reward` for `price`. `most` is the maximum number of purchases. For packs, 0 means no limit.
 */
export interface Goods {
  readonly refId: number;
  readonly reward: string;
  readonly price: string;
  readonly most: number;
}

interface SoldGoods extends Goods {
  /** Id of the product, if the goods are sold for real money. */
  readonly productId?: number;
  /** Minimum VIP experience from payments to unlock the pack. An unlocked pack without a price is free. */
  readonly charge?: number;
}

interface NamedGoods extends SoldGoods {
  readonly name: string;
  /** Label before the number of purchases left, such as "每日限购". */
  readonly limit?: string;
  /** Whether the pack shows a badge even if it isn't free. */
  readonly calls?: boolean;
}

export interface PurchaseHandlers {
  /** Returns how often the player has bought the goods. */
  count(refId: number): number;
  buy(refId: number, count: number): Promise<unknown>;
}

const leftOf = ({ most, refId }: Goods, { count }: PurchaseHandlers): number => Math.max(0, most - count(refId));

interface Buyer {
  /** VIP experience from payments, compared with a pack's `charge`. Default: the experience gained today. */
  readonly charged?: number;
  /** Tells the server which game feature sells a pack for real money. Default: the product's own payment type. */
  readonly payType?: CmdPayType;
}

/** Item that the player no longer needs, and the reason as a text for the player. */
export interface UselessItem {
  readonly itemId: number;
  readonly why: string;
}

interface UselessOption {
  /** Item that the player no longer needs. Packs of only this item show no badge; those with a price are locked. */
  readonly useless?: UselessItem | undefined;
}

interface Sale<G> extends PurchaseHandlers, Buyer, UselessOption {
  /**
   * Question that the player must answer before paying with items: whether to buy the pack, or how many packs to buy.
   */
  readonly asks?: 'whether' | 'howMany';
  /** Maximum number of packs that can be bought at once, if the pack has no purchase limit. */
  readonly atOnce?: number;
  /** Asks for confirmation before a product is ordered for real money. */
  readonly asksForMoney?: boolean;
  locked?(pack: G): string;
}

const priceOf = ({ charge = 0, price, productId = 0, refId }: SoldGoods, buyer: Buyer = {}): PackPrice => {
  const { charged = GlobalData.player.cumulativeChargeDaily, payType } = buyer;
  if (charged < charge) return { charge, charged };
  if (productId > 0) return { product: productId, ...(payType !== undefined && { payType, refId }) };
  return price ? { items: ItemUtils.design2itemList(price) } : 'free';
};

const rankOf = ({ calls, left, price }: Pack): number => (left === 0 ? 2 : price === 'free' || calls ? 0 : 1);

/** Compares two packs for sorting: free packs and packs with a badge first, sold-out packs last. */
export const byPackState = (a: Pack, b: Pack): number => rankOf(a) - rankOf(b);

const isUseless = ({ reward }: Goods, { useless }: UselessOption): boolean =>
  !!useless && containsOnly(reward, useless.itemId);

/** Creates sorted list rows for packs. `deal.locked` returns why a pack can't be bought, or an empty text. */
export const packRows = <G extends NamedGoods>(goods: readonly G[], deal: Sale<G>): Pack[] =>
  goods
    .map((pack): Pack => {
      const price = priceOf(pack, deal);
      const needless = isUseless(pack, deal);
      const locked = deal.locked?.(pack) || (price !== 'free' && needless && deal.useless?.why);
      return {
        name: pack.name,
        rewards: ItemUtils.design2itemList(pack.reward),
        price,
        ...(pack.most !== 0 && { left: leftOf(pack, deal), limit: pack.limit ?? Language.p650 }),
        ...(pack.most > 0 && { most: pack.most }),
        asks: deal.asks ?? 'whether',
        asksForMoney: deal.asksForMoney ?? false,
        atOnce: deal.atOnce ?? 0,
        ...(needless ? { calls: false } : pack.calls && { calls: true }),
        ...(locked && { locked, note: locked }),
        buy: (count) => deal.buy(pack.refId, count),
      };
    })
    .sort(byPackState);

/** Whether a free pack with a purchase limit is available. Ignores packs that contain only the `useless` item. */
export const hasFreePack = (
  goods: readonly SoldGoods[],
  deal: Pick<PurchaseHandlers, 'count'> & Buyer & UselessOption,
): boolean =>
  goods.some((pack) => pack.most > deal.count(pack.refId) && priceOf(pack, deal) === 'free' && !isUseless(pack, deal));

interface LimitedGoods extends Goods {
  /**
   * Label of the purchase limit. Only needed if the activity has different kinds of limits, such as daily and total
   * limits.
   */
  readonly limit?: string;
}

/** Creates list rows for goods that the player gets in exchange for tokens. */
export const exchangeRows = (goods: readonly LimitedGoods[], deal: PurchaseHandlers): ExchangeOffer[] =>
  goods.map((one) => ({
    goods: ItemUtils.design2itemList(one.reward)[0]!,
    cost: ItemUtils.design2itemList(one.price),
    left: leftOf(one, deal),
    most: one.most,
    ...(one.limit && { limit: one.limit }),
    asksForLast: true,
    exchange: (count) => deal.buy(one.refId, count),
  }));
