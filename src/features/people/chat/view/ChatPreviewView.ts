import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { ChatPreviewViewUI } from '#ui/chat/ChatPreviewView';
import { ChatPrivateProxy } from '../ChatPrivateProxy';
import { ChatProxy } from '../ChatProxy';

/** Chat preview in the main city. Shows the latest message and the number of unread private and guild messages. */
export class ChatPreviewView extends ChatPreviewViewUI {
  constructor() {
    super();
    const { SetChatRead, ReadPrivateChat, GetChat, ChatBc, ChatAllBc } = CmdCode;
    const news = [SetChatRead, ReadPrivateChat, GetChat, ChatBc, ChatAllBc, NotifyName.CHAT_GET_PRIVATE_TAB] as const;
    AppFacade.it.listen(this, onAny(news, this.count));
    this.count();
  }

  private count(): void {
    const num = ChatPrivateProxy.re.getPrivateNotReadCount() + ChatProxy.re.getChannelNotReadCount(ChatChannel.Guild);
    RPMgr.setIcon(num > 0, this.boxNum, ERPIconType.Number, { num });
  }
}
