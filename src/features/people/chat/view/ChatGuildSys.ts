import { eGameServerMsgRefId } from '#framework/enums/chat';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { ChatGuildSysUI } from '#ui/chat/ChatGuildSys';
import { ChatProxy } from '../ChatProxy';
import { parseMessageData } from '../records';

const { Guild } = ChatChannel;

/** Panel above the guild chat. Lists messages composed by the game, such as invitations to a guild feast. */
export class ChatGuildSys extends ChatGuildSysUI {
  constructor() {
    super();
    AppFacade.it.listen(this, {
      [CmdCode.ChatBc]: (said) => {
        if (said?.chat?.channel === Guild) this.show();
      },
      [CmdCode.ChatAllBc]: ({ channel }) => {
        if (channel === Guild) this.show();
      },
      [CmdCode.GetChat]: ({ channels }) => {
        if (channels.includes(Guild)) this.show();
      },
    });
  }

  show(): void {
    const chats = ChatProxy.re.getChannelChats(Guild).filter((chat) => {
      const type = parseMessageData(chat)?.type;
      return type !== undefined && type !== eGameServerMsgRefId.dressShare;
    });
    this.labEmpty.text = chats.length > 0 ? '' : Language.m120;
    this.list.show(chats);
  }
}
