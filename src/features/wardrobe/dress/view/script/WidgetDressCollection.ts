import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { NotifyName } from '#framework/facade/NotifyName';
import { SMediator } from '#framework/view/SMediator';
import { DressClothItem } from '../item/DressClothItem';

interface Collection extends Node {
  readonly listCloth: List<number, DressClothItem>;
  readonly imgClick: Node;
}

/**
 * Lists the clothes that another player's figure wears. The list's close button only sends `DRESS_COLLECTION_CLOSE`:
 * the view that contains the list must hide it.
 */
export class WidgetDressCollection extends SMediator {
  static override readonly NAME: string = '#WidgetDressCollection';

  override onStart(): void {
    const { listCloth, imgClick } = this.owner as Collection;
    listCloth.itemRender = DressClothItem;
    imgClick.on('click', this, () => this.sendNotification(NotifyName.DRESS_COLLECTION_CLOSE));
  }

  set clothes(pieces: readonly number[]) {
    (this.owner as Collection).listCloth.array = pieces;
  }
}
