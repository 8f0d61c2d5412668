import type { RowOf } from '#data/ref/table';
import type { interactionOptionRef } from '#data/ref/tables/tables';
import { PathUtil } from '#framework/util/PathUtil';
import { ChatInteractPrank2ItemUI } from '#ui/chat/item/ChatInteractPrank2Item';

/** Funny avatar that the player can choose as a prank. Also used for the larger preview of the selected avatar. */
export class ChatInteractPrank2Item extends ChatInteractPrank2ItemUI {
  set dataSource(option: RowOf<typeof interactionOptionRef>) {
    this.imgIcon.skin = PathUtil.getInteractionIcon(option.icon);
  }
  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
