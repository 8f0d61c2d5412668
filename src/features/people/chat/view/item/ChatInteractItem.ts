import { GlobalData } from '#data/player/GlobalData';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ChatInteractItemUI } from '#ui/chat/item/ChatInteractItem';
import type { ePrank } from '../../pranks';

/** List cell with a kind of prank. Shows how often the player can still play this prank today. */
export class ChatInteractItem extends ChatInteractItemUI {
  set dataSource(operationId: ePrank) {
    const deed = InteractionOptionRefMgr.it.getInteractionRef(operationId);
    if (!deed) return;
    const left = GlobalData.player.getPrankCount(deed.refId);
    this.labName.text = deed.name;
    this.imgIcon.skin = PathUtil.getSystemIcon(deed.icon);
    this.labCount.text = StringUtil.format(Language.pranksLeft, left);
    this.gray = left <= 0;
  }
}
