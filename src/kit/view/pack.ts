import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { CmdPayType } from '#protocol/net';
import type { PackRow } from '../cell/PackRow';
import { kitHooks } from '../hooks';
import { askCount, askUse, confirmAction, confirmCost } from './ask';
import { ShopPackageItemUtils } from './ShopPackageItemUtils';
import { submit } from './tap';

/** Something for real money. Its goods come with the seller's own broadcast. */
export interface Sale {
  readonly product: number;
  /** Who sells it; without one, the product itself says so. */
  readonly payType?: CmdPayType;
  /** What the seller calls it, most often a row of a design table. */
  readonly refId?: number;
}

/** So much VIP experience that she has to pay for, and how much she has. */
interface Charge {
  readonly charge: number;
  readonly charged: number;
}

/** Nothing, what was paid already, a film to its end, things, real money, or what was charged. */
export type Price = 'free' | 'claim' | 'ad' | { readonly items: readonly ItemVO[] } | Sale | Charge;

/** What a product for real money says of itself. */
export interface MoneyOffer {
  /** As it is written: "¥6". */
  readonly price: string;
  readonly amount: number;
  /** What it adds to her VIP experience, as that is written. */
  readonly vip: string;
}

/** Nothing when the product is not sold here. */
export const moneyOffer = (product: number): MoneyOffer | null => kitHooks.moneyOffer(product);

interface Goods {
  readonly name: string;
  /** Stands above it in place of its name. Questions go on calling it by that. */
  readonly title?: string;
  readonly rewards: readonly ItemVO[];
  /** How many can still be bought; without a limit, as many as she likes. */
  readonly left?: number;
  /** How many at once, where nothing limits them. */
  readonly atOnce?: number;
  /** And how many she could buy at first, where that is told. */
  readonly most?: number;
  /** What the limit is called: "每日限购". */
  readonly limit?: string;
  /** Stands in place of how many are left. */
  readonly note?: string;
  /** Why it can't be bought yet. */
  readonly locked?: string;
  /** Whether it calls for her; without this, what is free does. */
  readonly calls?: boolean;
  /** Asks before things are spent: whether, or how many to buy or to use. A question of its own comes before any price. */
  readonly asks?: 'whether' | 'howMany' | 'howManyToUse' | (() => Promise<boolean>);
  /** Asks before it is ordered for money. */
  readonly asksForMoney?: boolean;
}

/** What is sold for money is ordered by itself; `buy` gets everything else. */
export type Deal =
  { readonly price: Sale; readonly buy?: never } | { readonly price: Price; buy(count: number): Promise<unknown> };

export type Pack = Goods & Deal;

const isSale = (price: Price): price is Sale => typeof price === 'object' && 'product' in price;

/** Draws a pack and sells it by the kind of its price. Sold out comes before locked, locked before the price. */
export function showPack(row: PackRow, pack: Pack): void {
  const { name, title = name, rewards, price, left, note, locked } = pack;
  ShopPackageItemUtils.showReward(row, rewards);
  const isFree = showPrice(row, price);
  row.show({
    name: title,
    left: note ?? leftText(pack),
    state: left === 0 ? 'soldOut' : locked ? 'locked' : 'open',
    calls: pack.calls ?? isFree,
    buy: (control) => (locked ? gameHooks.showTips(locked) : void sell(control, pack)),
  });
}

const leftText = ({ left, limit = '', most }: Goods): string =>
  left === undefined ? '' : `${limit}${left}${most === undefined ? '' : `/${most}`}`;

/** True when nothing has to be paid any more. */
function showPrice(row: PackRow, price: Price): boolean {
  const { showExchange, showFree, showRecharge } = ShopPackageItemUtils;
  if (isSale(price)) showRecharge(row, price.product);
  else if (typeof price === 'object' && 'items' in price && price.items.length > 0) showExchange(row, price.items);
  else {
    showFree(row, freeLabel(price));
    if (typeof price !== 'object' || !('charge' in price) || price.charged >= price.charge) return true;
    row.price.show(`${price.charged}/${price.charge}`);
  }
  return false;
}

/** Where no films run, such packs are free. */
function freeLabel(price: Price): string | undefined {
  if (price === 'claim') return Language.BtnText.Receive;
  return price === 'ad' && kitHooks.hasFilms() ? Language.watchFilm : undefined;
}

interface SaleWords {
  /** What the button says; without it, the price alone. */
  readonly label?: (price: string) => string;
  /** What the VIP experience that comes with it is written on. */
  readonly vip?: Label;
  /** With its name, she is asked first. */
  readonly name?: string;
  /** It can be paid now. */
  readonly ordered?: (() => void) | undefined;
}

/** A button that sells one thing for money. Where its price isn't known, the button only says that something is sold. */
export function showSale(button: Button, sale: Sale, { label, vip, name, ordered }: SaleWords = {}): void {
  const offer = ShopPackageItemUtils.soldAs(sale.product);
  button.label = offer ? (label?.(offer.price) ?? offer.price) : Language.p118;
  if (vip) vip.text = offer?.vip ?? '';
  button.clickHandler = async () => {
    if (await order(button, sale, name)) ordered?.();
  };
}

/** Orders something for money; with its name, after a question. True when it can be paid now. */
export async function order(control: Node, sale: Sale, name?: string): Promise<boolean> {
  const offer = moneyOffer(sale.product);
  // Without an offer the order itself tells her so.
  if (name && offer && !(await confirmAction(StringUtil.format(Language.Lang.lb74, offer.price, '', name))))
    return false;
  return (await submit(control, () => kitHooks.order(sale))) ?? false;
}

/** What a tap on a pack does. */
export async function sell(control: Node, pack: Pack): Promise<void> {
  const { asks, asksForMoney, name, price } = pack;
  // What isn't listed can't be ordered, so there is nothing to ask.
  const isListed = !isSale(price) || moneyOffer(price.product) !== null;
  if (isListed && typeof asks === 'function' && !(await asks())) return;
  if (isSale(price)) {
    await order(control, price, asksForMoney ? name : undefined);
    return;
  }
  if (price === 'ad' && !(await kitHooks.watchAd())) return;
  if (typeof price === 'object' && 'charge' in price && price.charged < price.charge) {
    kitHooks.showRecharge(0);
    return;
  }
  const count = typeof price === 'object' && 'items' in price ? await howMany(control, pack, price.items) : 1;
  if (count > 0) await submit(control, () => pack.buy!(count));
}

async function howMany(control: Node, pack: Pack, items: readonly ItemVO[]): Promise<number> {
  const { asks, atOnce = 0, name, rewards, left = atOnce } = pack;
  if (!ItemUtils.checkAndShowConsumeEnoughWithLog(items, { target: control })) return 0;
  const [price] = items;
  if (asks === 'whether') return (await confirmCost(items, StringUtil.format(Language.buyThis, name))) ? 1 : 0;
  if (price && asks === 'howManyToUse') return askUse(price);
  if (!price || asks !== 'howMany') return 1;
  return askCount({ goods: rewards[0]!, price, max: left });
}
