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
import { askBuyCount, askUseCount, confirmAction, confirmCost } from './ask';
import { ShopPackageItemUtils } from './ShopPackageItemUtils';
import { submit } from './tap';

/** Product for real money. The server delivers its goods with a broadcast of the selling feature. */
export interface Purchase {
  readonly product: number;
  /** Feature that sells the product. Default: the one that the product itself names. */
  readonly payType?: CmdPayType;
  /** Id of the goods in the selling feature, mostly of a row in a design table. */
  readonly refId?: number;
}

/** Free for players who have paid enough real money. Both numbers are VIP experience, which comes with payments. */
interface PaymentTotal {
  readonly charge: number;
  readonly charged: number;
}

/** Kinds of prices: free, already paid, a rewarded video, items, a product for real money, or a total of payments. */
export type PackPrice = 'free' | 'claim' | 'ad' | { readonly items: readonly ItemVO[] } | Purchase | PaymentTotal;

/** Price and VIP experience of a product for real money. */
export interface MoneyOffer {
  /** Price with its currency, such as "¥6". */
  readonly price: string;
  readonly amount: number;
  /** VIP experience that comes with the product, as a text. */
  readonly vip: string;
}

/** Returns null if the product isn't sold here. */
export const moneyOffer = (product: number): MoneyOffer | null => kitHooks.moneyOffer(product);

interface Goods {
  readonly name: string;
  /** Heading of the row, if it differs from `name`. Dialogs always use `name`. */
  readonly title?: string;
  readonly rewards: readonly ItemVO[];
  /** How many can still be bought. Unlimited if not set. */
  readonly left?: number;
  /** Maximum of one purchase if `left` isn't set. */
  readonly atOnce?: number;
  /** How many could be bought at first, if that should be shown. */
  readonly most?: number;
  /** Label of the limit, such as "每日限购". */
  readonly limit?: string;
  /** Text in place of how many are left. */
  readonly note?: string;
  /** Why the pack can't be bought yet. A tap shows this reason. */
  readonly locked?: string;
  /** Whether the button has a badge. Default: only if the pack is free. */
  readonly calls?: boolean;
  /**
   * Question before items are spent: whether to buy, or how many to buy or use. A function asks its own question,
   * before any kind of price.
   */
  readonly asks?: 'whether' | 'howMany' | 'howManyToUse' | (() => Promise<boolean>);
  /** Asks for confirmation before a product is ordered for real money. */
  readonly asksForMoney?: boolean;
}

/** Price of a pack and how it is bought. Products for real money are ordered automatically; other prices need `buy`. */
export type PackPayment =
  | { readonly price: Purchase; readonly buy?: never }
  | { readonly price: PackPrice; buy(count: number): Promise<unknown> };

export type Pack = Goods & PackPayment;

const isPurchase = (price: PackPrice): price is Purchase => typeof price === 'object' && 'product' in price;

/** Fills the row of a pack and binds its button. "Sold out" takes precedence over "locked". */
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

/** Shows the price. Returns true if nothing has to be paid. */
function showPrice(row: PackRow, price: PackPrice): boolean {
  const { showExchange, showFree, showRecharge } = ShopPackageItemUtils;
  if (isPurchase(price)) showRecharge(row, price.product);
  else if (typeof price === 'object' && 'items' in price && price.items.length > 0) showExchange(row, price.items);
  else {
    showFree(row, freeLabel(price));
    if (typeof price !== 'object' || !('charge' in price) || price.charged >= price.charge) return true;
    row.price.show(`${price.charged}/${price.charge}`);
  }
  return false;
}

/**
 * Caption for packs without a price in items or money. Where there are no rewarded videos, packs that need one are
 * free.
 */
function freeLabel(price: PackPrice): string | undefined {
  if (price === 'claim') return Language.BtnText.Receive;
  return price === 'ad' && kitHooks.hasFilms() ? Language.watchFilm : undefined;
}

interface PurchaseOptions {
  /** Formats the caption of the button. Default: the price alone. */
  readonly label?: (price: string) => string;
  readonly vip?: Label;
  /** Name of the goods. If set, the player is asked for confirmation. */
  readonly name?: string;
  /** Called when the order has been created and can be paid. */
  readonly ordered?: (() => void) | undefined;
}

/** Binds a button that sells a product for real money. Without a known price, its caption is only "buy". */
export function bindPurchaseButton(
  button: Button,
  sale: Purchase,
  { label, vip, name, ordered }: PurchaseOptions = {},
): void {
  const offer = ShopPackageItemUtils.soldAs(sale.product);
  button.label = offer ? (label?.(offer.price) ?? offer.price) : Language.p118;
  if (vip) vip.text = offer?.vip ?? '';
  button.clickHandler = async () => {
    if (await order(button, sale, name)) ordered?.();
  };
}

/** Orders a product for real money, with a confirmation if `name` is set. Returns true if it can be paid now. */
export async function order(control: Node, sale: Purchase, name?: string): Promise<boolean> {
  const offer = moneyOffer(sale.product);
  // The order itself shows an error if the product isn't sold here.
  if (name && offer && !(await confirmAction(StringUtil.format(Language.Lang.lb74, offer.price, '', name))))
    return false;
  return (await submit(control, () => kitHooks.order(sale))) ?? false;
}

/** Buys a tapped pack, depending on the kind of its price. */
export async function sell(control: Node, pack: Pack): Promise<void> {
  const { asks, asksForMoney, name, price } = pack;
  // Don't ask the player about a product that can't be ordered.
  const isListed = !isPurchase(price) || moneyOffer(price.product) !== null;
  if (isListed && typeof asks === 'function' && !(await asks())) return;
  if (isPurchase(price)) {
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
  if (price && asks === 'howManyToUse') return askUseCount(price);
  if (!price || asks !== 'howMany') return 1;
  return askBuyCount({ goods: rewards[0]!, price, max: left });
}
