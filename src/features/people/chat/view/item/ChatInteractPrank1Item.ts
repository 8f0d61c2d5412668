import type { RowOf } from '#data/ref/table';
import type { interactionOptionRef } from '#data/ref/tables/tables';
import { PathUtil } from '#framework/util/PathUtil';
import { ChatInteractPrank1ItemUI } from '#ui/chat/item/ChatInteractPrank1Item';

/** Picture of a silly title that the player can give to another player as a prank. */
export class ChatInteractPrank1Item extends ChatInteractPrank1ItemUI {
  set dataSource(option: RowOf<typeof interactionOptionRef>) {
    this.imgIcon.skin = PathUtil.getInteractionIcon(option.icon);
  }
  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }
}
