import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import type { Exchange } from '#kit/view/exchange';
import type { Pack, Price } from '#kit/view/pack';
import type { CmdPayType } from '#protocol/net';
import { bringsOnly } from './RowRules';

/** What an activity gives for things, so and so often. */
export interface Goods {
  readonly refId: number;
  readonly reward: string;
  readonly price: string;
  readonly most: number;
}

interface SoldGoods extends Goods {
  /** Sold for money. */
  readonly productId?: number;
  /** Only for who paid so much VIP experience: to be had from then on, for its price if it has one. */
  readonly charge?: number;
}

interface NamedGoods extends SoldGoods {
  readonly name: string;
  /** What stands before how many are left. */
  readonly limit?: string;
  /** It calls for her although it has a price. */
  readonly calls?: boolean;
}

export interface Deal {
  /** How often she has had one. */
  count(refId: number): number;
  buy(refId: number, count: number): Promise<unknown>;
}

const leftOf = ({ most, refId }: Goods, { count }: Deal): number => Math.max(0, most - count(refId));

interface Buyer {
  /** The VIP experience that she has paid; without it, that of today. */
  readonly charged?: number;
  /** Who sells what is paid with money. Without one, each pack has a product of its own that says so. */
  readonly payType?: CmdPayType;
}

/** What is of no more use to her, and why. */
export interface Useless {
  readonly itemId: number;
  readonly why: string;
}

interface Need {
  /** Packs that bring nothing else aren't sold, and don't call for her. */
  readonly useless?: Useless | undefined;
}

interface Sale<G> extends Deal, Buyer, Need {
  /** Before things are spent she is asked whether, or how many. */
  readonly asks?: 'whether' | 'howMany';
  /** How many at once, where nothing limits them. */
  readonly atOnce?: number;
  /** And before something is ordered for money. */
  readonly asksForMoney?: boolean;
  locked?(pack: G): string;
}

const priceOf = ({ charge = 0, price, productId = 0, refId }: SoldGoods, buyer: Buyer = {}): Price => {
  const { charged = GlobalData.player.cumulativeChargeDaily, payType } = buyer;
  if (charged < charge) return { charge, charged };
  if (productId > 0) return { product: productId, ...(payType !== undefined && { payType, refId }) };
  return price ? { items: ItemUtils.design2itemList(price) } : 'free';
};

const rankOf = ({ calls, left, price }: Pack): number => (left === 0 ? 2 : price === 'free' || calls ? 0 : 1);

/** What only has to be taken comes first, what is sold out last. */
export const inPackOrder = (a: Pack, b: Pack): number => rankOf(a) - rankOf(b);

const isUseless = ({ reward }: Goods, { useless }: Need): boolean => !!useless && bringsOnly(reward, useless.itemId);

/** Packs for a list. `locked` says why one is closed. */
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
    .sort(inPackOrder);

/** Some of it only has to be taken. */
export const hasGift = (goods: readonly SoldGoods[], deal: Pick<Deal, 'count'> & Buyer & Need): boolean =>
  goods.some((pack) => pack.most > deal.count(pack.refId) && priceOf(pack, deal) === 'free' && !isUseless(pack, deal));

interface LimitedGoods extends Goods {
  /** What the limit is called, where it is one of several kinds. */
  readonly limit?: string;
}

/** Goods for tokens, for a list. */
export const exchangeRows = (goods: readonly LimitedGoods[], deal: Deal): Exchange[] =>
  goods.map((one) => ({
    goods: ItemUtils.design2itemList(one.reward)[0]!,
    cost: ItemUtils.design2itemList(one.price),
    left: leftOf(one, deal),
    most: one.most,
    ...(one.limit && { limit: one.limit }),
    asksForLast: true,
    exchange: (count) => deal.buy(one.refId, count),
  }));
