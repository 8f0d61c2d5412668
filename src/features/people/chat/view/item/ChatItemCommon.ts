import { Language } from '#framework/Language';
import type { CmdChatVO } from '#protocol/net';
import { ChatSysItemUI } from '#ui/chat/item/ChatSysItem';
import { bindLinks } from '../../links';
import { MsgUtil } from '../../MsgUtil';
import { wordsOf } from '../../words';
import { heightOf, newsLook, wordsSize } from '../room';

/** System message with the name of its channel. */
export class ChatItemCommon extends ChatSysItemUI {
  override $varName = 'ChatItemCommon';

  constructor() {
    super();
    Object.assign(this.html, newsLook);
  }

  show(chat: CmdChatVO): void {
    const { html, imgTag, labTag } = this;
    this.height = heightOf(chat);
    html.color = MsgUtil.getColorByChannel();
    html.html = wordsOf(chat);
    html.y = Math.floor((this.height - wordsSize(chat).height) / 2);
    bindLinks(html, chat);
    labTag.text = Language.ChatPrefix[chat.channel as keyof typeof Language.ChatPrefix] ?? Language.ChatPrefix[4];
    imgTag.y = this.height > 80 ? 18 : 25;
  }
}
