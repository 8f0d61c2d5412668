import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eCHAT_TAB } from '#framework/enums/chat';
import { Language } from '#framework/Language';
import { ChatViewItemUI } from '#ui/chat/item/ChatViewItem';
import { ChatPrivateProxy } from '../../ChatPrivateProxy';
import { ChatProxy } from '../../ChatProxy';
import { ChatUtils } from '../../ChatUtils';

/** Tab button in the chat window, with the number of unread messages. */
export class ChatViewItem extends ChatViewItemUI {
  set dataSource(tab: eCHAT_TAB) {
    this.$varName = `ChatViewItem${tab}`;
    this.btnTab.label = [...Language.chatShowTips[tab]!].join('\n');
    const num =
      tab === eCHAT_TAB.PRIVATE
        ? ChatPrivateProxy.re.getPrivateNotReadCount()
        : ChatProxy.re.getChannelNotReadCount(ChatUtils.chatTabToSendChannel(tab));
    RPMgr.setIcon(num > 0, this.boxNum, ERPIconType.Number, { num });
  }

  get selected(): boolean {
    return this.btnTab.selected;
  }
  set selected(on: boolean) {
    this.btnTab.selected = on;
  }
}
