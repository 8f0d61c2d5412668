import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { MusicManager } from '#kit/sound/MusicManager';

/** Money a minute, as it is written everywhere. */
export const speedText = (profit: number): string => `${MathUtil.brief(profit)}/${Language.p159}`;

export type Fact = readonly [name: string, value: string];

/** Lists what there is to know of a shop, beside its picture. */
export function showFacts(list: List, facts: readonly Fact[]): void {
  list.renderHandler = (cell: { lbKey: Label; lbValue: Label }, index: number) => {
    [cell.lbKey.text, cell.lbValue.text] = facts[index]!;
  };
  list.array = [...facts];
}

const COST_WIDTH = 128;

/** Lists what something costs, side by side in the middle. */
export function showCost(list: List, cost: string): void {
  const items = ItemUtils.design2itemList(cost);
  list.width = COST_WIDTH * items.length + list.spaceX * (items.length - 1);
  list.array = items;
}

/** A shop opens or grows: music, and confetti over the dialog that tells it. */
export function celebrate(front: Node): void {
  MusicManager.ins().playSound('29kuojianchenggong');
  front.addChild(new Skeleton()).load('effect/itemRewardNew/gxhd_3.sk', null, false).play();
}
