import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefValue } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { MathUtil } from '#framework/util/MathUtil';

/** Rewards for subscribing to the game's news. */
export const subscriptionRewards = (): ItemVO[] => ItemUtils.design2itemList(getConstantRefValue('WeiXinPushReward'));

interface RewardCell extends Node {
  readonly imgItem: Image;
  readonly lbItem: Label;
}

const showDetail = (item: ItemVO, tap: PointerEvent): void => ItemUtils.showCustomItemDetail(item, { tap });

export function showSubscriptionReward(cell: RewardCell, item: ItemVO): void {
  cell.imgItem.skin = item.getItemIcon();
  cell.lbItem.text = `${item.itemName}*${MathUtil.brief(item.count)}`;
  cell.on('click', cell, showDetail, [item]);
}
