import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { PackRow } from '../cell/PackRow';
import { kitHooks } from '../hooks';
import { askCount, askPrice } from './ask';
import { ShopPackageItemUtils } from './ShopPackageItemUtils';
import { ask } from './tap';

/** Nothing, what was paid already, a film to its end, things, real money, or what was charged today. */
export type Price =
  | 'free'
  | 'claim'
  | 'ad'
  | { readonly items: readonly ItemVO[] }
  | { readonly product: number }
  | { readonly charge: number };

/** What a product for real money says of itself, and how it is ordered. */
export interface MoneyOffer {
  /** As it is written: "¥6". */
  readonly price: string;
  readonly amount: number;
  readonly vip: number;
  /** The goods come with the seller's own broadcast. */
  order(payType: number, param?: string): Promise<unknown>;
}

/** Nothing when the product is not sold here. */
export const moneyOffer = (product: number): MoneyOffer | null => kitHooks.moneyOffer(product);

export interface Pack {
  readonly name: string;
  readonly rewards: readonly ItemVO[];
  readonly price: Price;
  /** How many can still be bought; without a limit, as many as she likes. */
  readonly left?: number;
  /** What the limit is called: "每日限购". */
  readonly limit?: string;
  /** Stands in place of how many are left. */
  readonly note?: string;
  /** Why it can't be bought yet. */
  readonly locked?: string;
  /** Asks before things are spent: whether, or how many. */
  readonly asks?: 'whether' | 'howMany';
  buy(count: number): Promise<unknown>;
}

/** Draws a pack and sells it by the kind of its price. Sold out comes before locked, locked before the price. */
export function showPack(row: PackRow, pack: Pack): void {
  const { name, rewards, price, left, limit = '', note, locked } = pack;
  ShopPackageItemUtils.showReward(row, rewards);
  const isFree = showPrice(row, price);
  row.show({
    name,
    left: note ?? (left === undefined ? '' : `${limit}${left}`),
    state: left === 0 ? 'soldOut' : locked ? 'locked' : 'open',
    isFree,
    buy: (control) => (locked ? gameHooks.showTips(locked) : void sell(control, pack)),
  });
}

/** True when nothing has to be paid any more. */
function showPrice(row: PackRow, price: Price): boolean {
  const { showExchange, showFree, showRecharge } = ShopPackageItemUtils;
  if (typeof price === 'object' && 'product' in price) showRecharge(row, price.product);
  else if (typeof price === 'object' && 'items' in price && price.items.length > 0) showExchange(row, price.items);
  else {
    showFree(row, freeLabel(price));
    const today = kitHooks.chargedToday();
    if (typeof price !== 'object' || !('charge' in price) || today >= price.charge) return true;
    row.price.show(`${today}/${price.charge}`);
  }
  return false;
}

/** Where no films run, such packs are free. */
function freeLabel(price: Price): string | undefined {
  if (price === 'claim') return Language.BtnText.Receive;
  return price === 'ad' && kitHooks.hasFilms() ? Language.watchFilm : undefined;
}

async function sell(control: Node, pack: Pack): Promise<void> {
  const { price } = pack;
  if (price === 'ad' && !(await kitHooks.watchAd())) return;
  if (typeof price === 'object' && 'charge' in price && kitHooks.chargedToday() < price.charge) {
    kitHooks.showRecharge(0);
    return;
  }
  const count = typeof price === 'object' && 'items' in price ? await howMany(pack, price.items) : 1;
  if (count > 0) await ask(control, () => pack.buy(count));
}

async function howMany({ asks, name, rewards, left = Number.POSITIVE_INFINITY }: Pack, items: readonly ItemVO[]) {
  if (!ItemUtils.checkAndShowConsumeEnough(items)) return 0;
  const [price] = items;
  if (!price || !asks) return 1;
  if (asks === 'whether') return (await askPrice(items, StringUtil.format(Language.buyThis, name))) ? 1 : 0;
  const affordable = Math.floor(price.getBagCount() / price.count);
  return askCount({ goods: rewards[0]!, price, max: Math.max(1, Math.min(left, affordable)) });
}
