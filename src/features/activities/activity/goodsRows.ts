import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import type { ExchangeOffer } from '#kit/view/exchange';
import type { Pack, PackPrice } from '#kit/view/pack';
import type { CmdPayType } from '#protocol/net';
import { containsOnly } from './RowRules';

/** Goods that an activity sells or exchanges. `most` is the maximum number of purchases. */
export interface Goods {
  readonly refId: number;
  readonly reward: string;
  readonly price: string;
  readonly most: number;
}

interface SoldGoods extends Goods {
  /** Product that the player buys with real money. */
  readonly productId?: number;
  /**
   * VIP experience that the player must have gained by payments to get the pack. Without another price, it is free
   * then.
   */
  readonly charge?: number;
}

interface NamedGoods extends SoldGoods {
  readonly name: string;
  /** Label before the number of packs left, such as "每日限购". */
  readonly limit?: string;
  /** Shows a badge although the pack has a price. */
  readonly calls?: boolean;
}

export interface PurchaseHandlers {
  /** Number of purchases that the player has made. */
  count(refId: number): number;
  buy(refId: number, count: number): Promise<unknown>;
}

const leftOf = ({ most, refId }: Goods, { count }: PurchaseHandlers): number => Math.max(0, most - count(refId));

interface Buyer {
  /** VIP experience that the player has gained by payments. Default: that of today. */
  readonly charged?: number;
  /** Feature that sells the packs for real money. Default: the one that each product names. */
  readonly payType?: CmdPayType;
}

/** Item that the player no longer needs, and the reason. */
export interface UselessItem {
  readonly itemId: number;
  readonly why: string;
}

interface UselessOption {
  /** Packs that contain nothing but this item are locked unless they are free, and have no badge. */
  readonly useless?: UselessItem | undefined;
}

interface Sale<G> extends PurchaseHandlers, Buyer, UselessOption {
  /** Question before items are spent: whether to buy, or how many. */
  readonly asks?: 'whether' | 'howMany';
  /** Maximum of one purchase if the pack has no limit. */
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

/** Sorts packs: free ones and those with a badge first, sold-out ones last. */
export const byPackState = (a: Pack, b: Pack): number => rankOf(a) - rankOf(b);

const isUseless = ({ reward }: Goods, { useless }: UselessOption): boolean =>
  !!useless && containsOnly(reward, useless.itemId);

/** Creates list rows of packs. `locked` returns why a pack can't be bought, or an empty text. */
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

/** Whether the player can get a pack for free. Ignores useless packs, and those without a limit (`most` is 0). */
export const hasFreePack = (
  goods: readonly SoldGoods[],
  deal: Pick<PurchaseHandlers, 'count'> & Buyer & UselessOption,
): boolean =>
  goods.some((pack) => pack.most > deal.count(pack.refId) && priceOf(pack, deal) === 'free' && !isUseless(pack, deal));

interface LimitedGoods extends Goods {
  /** Label of the limit, if the activity has several kinds. */
  readonly limit?: string;
}

/** Creates list rows of goods that the player gets for tokens. */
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
