import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MathUtil } from '#framework/util/MathUtil';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopProxy } from '../../ShopProxy';
import { firstItem, firstPrice, type ShopItemRef, ShopItemRefMgr } from '../../ShopRefs';

/** A cell of the shop view. */
export interface GoodsCell extends Node {
  readonly btnBuy: Button;
  /** Moves in, the first time. */
  enter(index: number): void;
}

/** Goods with all that a cell shows of them. */
export interface Offer {
  readonly goods: CmdShopItemVO;
  readonly row: ShopItemRef;
  readonly item: ItemVO | undefined;
  readonly items: readonly ItemVO[];
  readonly price: ItemVO | undefined;
  readonly left: number;
  readonly isUnlocked: boolean;
}

export function offerOf(goods: CmdShopItemVO | undefined): Offer | null {
  const row = goods && ShopItemRefMgr.it.getShopItemRefById(goods.shopItemRefId);
  if (!row) return null;
  return {
    goods,
    row,
    item: firstItem(row),
    items: ItemUtils.design2itemList(row.item),
    price: firstPrice(row),
    left: row.amount - goods.purchaseTimes,
    isUnlocked: ShopProxy.re.isItemUnlock(row),
  };
}

export function showPrice(icon: Image, label: Label, price: ItemVO | undefined, factor = 1): void {
  icon.skin = price?.getItemIcon() ?? '';
  label.text = MathUtil.brief((price?.count ?? 0) * factor);
}

/** Diamonds are spent with a button of their own colour. */
export function dyeButton(button: Button, price: ItemVO | undefined, otherwise = 'smallGreen'): void {
  const size = otherwise.replace(/[A-Z].*/, '');
  button.skin = `ui/kit/${isDiamonds(price) ? `${size}Coral` : otherwise}.png`;
}

export const isDiamonds = (price: ItemVO | undefined): boolean => price?.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;
