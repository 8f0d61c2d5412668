import { buttonLabelStrokes } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { tweenFrom } from '#engine/Tween';
import type { Button } from '#engine/ui/Button';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { isDiamondPrice, setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import type { CmdShopItemVO } from '#protocol/net';
import type { ShopSquareItemUI } from '#ui/shop/item/ShopSquareItem';
import { ShopProxy } from '../../ShopProxy';
import { firstItemOfGoods, type ShopItemRef, ShopItemRefMgr } from '../../ShopRefs';
import { isSoldOut, priceInTenths, remainingStock } from '../../ShopRules';

const RECOMMENDED = 3;

/** Article or pack on sale in a shop, with the data for its cell in the list of goods. */
export interface ShopOffer {
  readonly goods: CmdShopItemVO;
  readonly row: ShopItemRef;
  readonly item: ItemVO | undefined;
  readonly items: readonly ItemVO[];
  /** Current price of the next unit; undefined if it is free. */
  readonly price: ItemVO | undefined;
  /** Number of units that the player can still buy; infinite without a limit. */
  readonly left: number;
  readonly isUnlocked: boolean;
}

/** Combines goods in a shop with their row in the design table. Null if there is no row. */
export function createShopOffer(goods: CmdShopItemVO | undefined): ShopOffer | null {
  const row = goods && ShopItemRefMgr.it.getShopItemRefById(goods.shopItemRefId);
  if (!row) return null;
  return {
    goods,
    row,
    item: firstItemOfGoods(row),
    items: ItemUtils.design2itemList(row.item),
    price: ShopProxy.re.getCost(row)[0],
    left: remainingStock(row, goods.purchaseTimes),
    isUnlocked: ShopProxy.re.isItemUnlock(row),
  };
}

/** Controls that all cells for goods have in common. */
type Sale = Pick<ShopSquareItemUI, 'btnBuy' | 'imgPrice' | 'imgSellOut' | 'labPrice'>;
type Goods = Pick<ShopSquareItemUI, 'labName' | 'uiItem'> & Partial<Pick<ShopSquareItemUI, 'imgRecommend'>>;
type Tile = Sale & Goods & Pick<ShopSquareItemUI, 'uiDiscount'>;

/** Shows the item on sale, its name, and a mark if it is recommended. */
export function showOfferItem({ uiItem, labName, imgRecommend }: Goods, { row, item }: ShopOffer): void {
  uiItem.setData(item);
  labName.text = row.name;
  labName.color = item?.orderColor ?? '';
  if (imgRecommend) imgRecommend.visible = row.sign === RECOMMENDED;
}

/** Number of columns in a pack's item list. A list that scrolls shows its last column cut off, as a hint. */
const [FULL_COLUMNS, SCROLLING_COLUMNS] = [4, 3.6];

export function showPackItems(list: List, items: readonly ItemVO[]): void {
  list.repeatX = items.length > FULL_COLUMNS ? SCROLLING_COLUMNS : FULL_COLUMNS;
  list.array = items;
}

/** Shows the price and the button, or that the goods are sold out. */
export function showOfferPrice(cell: Sale, price: ItemVO | undefined, isSoldOut: boolean): void {
  showPrice(cell.imgPrice, cell.labPrice, price);
  setBuyButtonSkin(cell.btnBuy, price, 'smallGreen');
  cell.btnBuy.visible = !isSoldOut;
  cell.imgSellOut.visible = isSoldOut;
}

export function showDiscount({ uiDiscount }: Pick<Tile, 'uiDiscount'>, goods: CmdShopItemVO): void {
  const tenths = priceInTenths(goods);
  uiDiscount.visible = tenths < 10;
  uiDiscount.setDiscountData(tenths);
}

/** Fills a cell of a shop with the goods on sale, their discount and their price. */
export function showOfferTile(cell: Tile, offer: ShopOffer): void {
  const { row, goods, price } = offer;
  showOfferItem(cell, offer);
  showOfferPrice(cell, price, isSoldOut(row, goods.purchaseTimes));
  showDiscount(cell, goods);
  cell.labPrice.strokeColor = buttonLabelStrokes[isDiamondPrice(price) ? 'coral' : 'green'];
}

/** Shows a price, or "free" if there is no price or its amount is 0. */
export function showPrice(icon: Image, label: Label, price: ItemVO | undefined): void {
  icon.skin = price?.getItemIcon() ?? '';
  label.text = price?.count ? MathUtil.brief(price.count) : Language.BtnText.Free;
}

/** Whether the offer is a partner that the player already has, or tokens for upgrading such a partner. */
export function ownsOfferedPartner({ item }: ShopOffer): boolean {
  if (item?.type === eITEM_TYPE.talent) return TalentProxy.re.getTalentInfoVO(item.itemRefId) !== null;
  return item?.type === eITEM_TYPE.talentFragment && ShopProxy.re.hasTalentByFragment(item.itemRefId);
}

/** Shows how many units the player can still buy. In the manor's shop, shows how many the player owns instead. */
export function showPurchaseLimit(
  box: Node,
  { labShopName, labLimits }: Readonly<Record<'labShopName' | 'labLimits', Label>>,
  row: ShopItemRef,
): void {
  const isManor = row.shopId === eShopId.ManorShop;
  const left = ShopProxy.re.getShopExchangeVO(row.shopId).getSurplusCount(row.id);
  box.visible = isManor || row.amount > 0;
  labShopName.text = isManor
    ? `${Language.p294}:${firstItemOfGoods(row)?.getBriefBagCount() ?? 0}`
    : ShopProxy.re.getStockName(row);
  labLimits.visible = !isManor;
  labLimits.text = `${left}/${row.amount}`;
  labLimits.color = left > 0 ? '#57a74f' : '#ea4d49';
}

/** Cell of `ShopView`, with an entrance animation. */
export interface GoodsCell extends Node {
  readonly boxContent: Node;
  readonly btnBuy: Button;
  /** Start values of the animation, its duration in milliseconds, and the delay from one cell to the next. */
  readonly entrance: readonly [
    from: { x?: number; y?: number; scaleX?: number; alpha?: number },
    ms: number,
    step: number,
  ];
}

const entered = new WeakSet<GoodsCell>();

/** Plays the entrance animation of a goods cell, but only the first time that the cell is shown. */
export function enter(cell: GoodsCell, index: number): void {
  if (entered.has(cell)) return;
  entered.add(cell);
  const [from, ms, step] = cell.entrance;
  tweenFrom(cell.boxContent, from, ms, { ease: ease.quadOut, delay: step * index });
}
