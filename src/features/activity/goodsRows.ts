import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import type { Exchange } from '#kit/view/exchange';
import type { Pack, Price } from '#kit/view/pack';
import type { CmdPayType } from '#protocol/net';

/** What an activity gives for things, so and so often. */
interface Goods {
  readonly refId: number;
  readonly reward: string;
  readonly price: string;
  readonly most: number;
}

interface NamedGoods extends Goods {
  readonly name: string;
  /** Sold for money. */
  readonly productId?: number;
}

interface Deal {
  /** How often she has had one. */
  count(refId: number): number;
  buy(refId: number, count: number): Promise<unknown>;
}

const leftOf = ({ most, refId }: Goods, { count }: Deal): number => Math.max(0, most - count(refId));

interface Sale<G> extends Deal {
  /** Who sells what is paid with money. */
  readonly payType?: CmdPayType;
  /** Before things are spent she is asked whether, or how many. */
  readonly asks?: 'whether' | 'howMany';
  locked?(pack: G): string;
}

const priceOf = ({ price, productId, refId }: NamedGoods, payType?: CmdPayType): Price => {
  if (productId) return { product: productId, refId, ...(payType !== undefined && { payType }) };
  return price ? { items: ItemUtils.design2itemList(price) } : 'free';
};

/** Packs for a list: what is sold out comes last. `most` 0 is no limit; `locked` says why she can't have one. */
export const packRows = <G extends NamedGoods>(goods: readonly G[], deal: Sale<G>): Pack[] =>
  goods
    .map((pack): Pack => {
      const locked = deal.locked?.(pack);
      return {
        name: pack.name,
        rewards: ItemUtils.design2itemList(pack.reward),
        price: priceOf(pack, deal.payType),
        ...(pack.most > 0 && { left: leftOf(pack, deal), limit: Language.p650 }),
        asks: deal.asks ?? 'whether',
        ...(locked && { locked, note: locked }),
        buy: (count) => deal.buy(pack.refId, count),
      };
    })
    .sort((a, b) => Number(a.left === 0) - Number(b.left === 0));

/** Goods for tokens, for a list. */
export const exchangeRows = (goods: readonly Goods[], deal: Deal): Exchange[] =>
  goods.map((one) => ({
    goods: ItemUtils.design2itemList(one.reward)[0]!,
    cost: ItemUtils.design2itemList(one.price),
    left: leftOf(one, deal),
    asksForLast: true,
    exchange: (count) => deal.buy(one.refId, count),
  }));
