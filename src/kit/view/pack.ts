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

/** Purchase of a product for real money. After the payment, the server sends the goods in a broadcast. */
export interface Purchase {
  readonly product: number;
  /** Feature that sells the product, such as a lottery. Default: the feature in the product's configuration. */
  readonly payType?: CmdPayType;
  /** Identifies the goods for the feature that sells them, mostly by the id of a design table row. */
  readonly refId?: number;
}

/**
 * Condition for a free pack: the player must have paid a certain total before. `charge` is the required total,
 * `charged` what the player has paid so far, both in VIP experience.
 */
interface PaymentTotal {
  readonly charge: number;
  readonly charged: number;
}

/** Price of a pack. "claim": daily reward of a pack that was bought before; "ad": watching a rewarded video. */
export type PackPrice = 'free' | 'claim' | 'ad' | { readonly items: readonly ItemVO[] } | Purchase | PaymentTotal;

/** Price and VIP experience of a product that is paid with real money. */
export interface ProductPrice {
  /** Price with its currency, such as "¥6". */
  readonly price: string;
  readonly amount: number;
  /** VIP experience that comes with the product, as a text. */
  readonly vip: string;
}

/** Finds the real-money price of a product. Returns null if the product isn't sold on this platform. */
export const findProductPrice = (product: number): ProductPrice | null => kitHooks.moneyOffer(product);

interface Goods {
  readonly name: string;
  /** Name to show in the list row, if it differs from `name`. Dialogs always show `name`. */
  readonly title?: string;
  readonly rewards: readonly ItemVO[];
  /** Number of packs that the player can still buy. Unlimited if not set. */
  readonly left?: number;
  /** Maximum number of packs in one purchase, if `left` isn't set. */
  readonly atOnce?: number;
  /** Purchase limit. If set, the row shows it after the number of packs left: "2/5". */
  readonly most?: number;
  /** Label before the number of packs left, such as "每日限购". */
  readonly limit?: string;
  /** Text to show instead of the number of packs left. */
  readonly note?: string;
  /** Reason why the pack can't be bought yet. A tap on the button shows the reason. */
  readonly locked?: string;
  /** Whether the button has a badge. Default: only if the pack is free. */
  readonly calls?: boolean;
  /**
   * Question to the player before the purchase. The texts need a price in items. `howManyToUse` asks how many boxes to
   * open: the pack is the content of a box, and its price is the box. A function returns false to cancel.
   */
  readonly asks?: 'whether' | 'howMany' | 'howManyToUse' | (() => Promise<boolean>);
  /** Whether to ask for confirmation before a product is ordered for real money. */
  readonly asksForMoney?: boolean;
}

/** Price of a pack, and `buy`, which sends the request. Products for real money need no `buy`. */
export type PackPayment =
  | { readonly price: Purchase; readonly buy?: never }
  | { readonly price: PackPrice; buy(count: number): Promise<unknown> };

/** Set of items that players buy together, with its price and purchase limit. */
export type Pack = Goods & PackPayment;

const isPurchase = (price: PackPrice): price is Purchase => typeof price === 'object' && 'product' in price;

/** Fills the row of a pack and binds its button. A pack that is both sold out and locked is shown as sold out. */
export function showPack(row: PackRow, pack: Pack): void {
  const { name, title = name, rewards, price, left, note, locked } = pack;
  ShopPackageItemUtils.showReward(row, rewards);
  const isFree = showPrice(row, price);
  row.show({
    name: title,
    left: note ?? leftText(pack),
    state: left === 0 ? 'soldOut' : locked ? 'locked' : 'open',
    calls: pack.calls ?? isFree,
    buy: (control) => (locked ? gameHooks.showTips(locked) : void buyPack(control, pack)),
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
    row.lbVip.text = Language.vipExp;
  }
  return false;
}

/**
 * Button caption of packs that cost neither items nor money; undefined for the default caption "free". On platforms
 * without rewarded videos, packs that would require a video are free.
 */
function freeLabel(price: PackPrice): string | undefined {
  if (price === 'claim') return Language.BtnText.Receive;
  return price === 'ad' && kitHooks.hasFilms() ? Language.watchFilm : undefined;
}

interface PurchaseOptions {
  /** Formats the caption of the button. Default: the price alone. */
  readonly label?: (price: string) => string;
  readonly vip?: Label;
  /** Name of the goods. If set, a dialog asks the player for confirmation before the order. */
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
    if (await orderProduct(button, sale, name)) ordered?.();
  };
}

/** Orders a product for real money. If `name` is set, asks for confirmation. Returns true if the player can now pay. */
export async function orderProduct(control: Node, sale: Purchase, name?: string): Promise<boolean> {
  const offer = findProductPrice(sale.product);
  // Ask only if the product is sold on this platform. Otherwise, the order below shows an error.
  if (name && offer && !(await confirmAction(StringUtil.format(Language.Lang.lb74, offer.price, '', name))))
    return false;
  return (await submit(control, () => kitHooks.order(sale))) ?? false;
}

/** Buys a pack after a tap on its button. First asks for the amount or a confirmation, if the pack requires that. */
export async function buyPack(control: Node, pack: Pack): Promise<void> {
  const { asks, asksForMoney, name, price } = pack;
  // Don't ask the player any questions about a product that can't be ordered.
  const isListed = !isPurchase(price) || findProductPrice(price.product) !== null;
  if (isListed && typeof asks === 'function' && !(await asks())) return;
  if (isPurchase(price)) {
    await orderProduct(control, price, asksForMoney ? name : undefined);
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
