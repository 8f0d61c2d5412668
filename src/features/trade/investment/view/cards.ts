import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';

const { PROJECT_CARD } = eCURRENCY_INITIAL_TYPE;

/** Shows the player's number of project cards. Each card replaces the offered investment projects once. */
export function showProjectCardCount({
  btnAdd,
  imgItem,
  lbCount,
}: {
  btnAdd: Node;
  imgItem: Image;
  lbCount: Label;
}): void {
  const card = new ItemVO(PROJECT_CARD, 1);
  imgItem.skin = card.getItemIcon();
  lbCount.text = `${card.getBagCount()}/1`;
  lbCount.color = card.getBagCount() > 0 ? colour.ink : colour.bad;
  btnAdd.clickHandler = (tap: PointerEvent) => ItemUtils.showCustomItemDetailWithLog(card, tap);
}
