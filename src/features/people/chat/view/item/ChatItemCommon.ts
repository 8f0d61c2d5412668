import { Language } from '#framework/Language';
import type { CmdChatVO } from '#protocol/net';
import { ChatSysItemUI } from '#ui/chat/item/ChatSysItem';
import { bindChatLinks } from '../../links';
import { MsgUtil } from '../../MsgUtil';
import { messageMarkup } from '../../words';
import { chatMessageHeight, messageTextSize, systemTextStyle } from '../room';

/** System message in the chat, such as an announcement. A label names its channel. */
export class ChatItemCommon extends ChatSysItemUI {
  override $varName = 'ChatItemCommon';

  constructor() {
    super();
    Object.assign(this.html, systemTextStyle);
  }

  show(chat: CmdChatVO): void {
    const { html, imgTag, labTag } = this;
    this.height = chatMessageHeight(chat);
    html.color = MsgUtil.getColorByChannel();
    html.html = messageMarkup(chat);
    html.y = Math.floor((this.height - messageTextSize(chat).height) / 2);
    bindChatLinks(html, chat);
    labTag.text = Language.ChatPrefix[chat.channel as keyof typeof Language.ChatPrefix] ?? Language.ChatPrefix[4];
    imgTag.y = this.height > 80 ? 18 : 25;
  }
}
