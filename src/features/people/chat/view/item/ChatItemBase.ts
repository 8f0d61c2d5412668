import type { Node } from '#engine/Node';
import { Box } from '#engine/ui/Box';
import type { CmdChatVO } from '#protocol/net';
import { isSelf } from '../../records';
import { isInvestmentCard, isSystemMessage } from '../room';
import { ChatItemCommon } from './ChatItemCommon';
import { ChatItemInvestment } from './ChatItemInvestment';
import { ChatItemOwn, ChatItemPrivate } from './ChatItemPrivate';

interface MessageLayout extends Node {
  show(chat: CmdChatVO): void;
}

const messageLayoutClass = (chat: CmdChatVO): (new () => MessageLayout) => {
  if (isSystemMessage(chat)) return ChatItemCommon;
  if (isInvestmentCard(chat)) return ChatItemInvestment;
  return isSelf(chat) ? ChatItemOwn : ChatItemPrivate;
};

/** List cell for all kinds of chat messages, each with its own layout. Layouts are created on first use. */
export class ChatItemBase extends Box {
  override $varName = 'ChatItemBase';
  private readonly kinds = new Map<new () => MessageLayout, MessageLayout>();

  constructor() {
    super();
    this.mouseThrough = true;
    this.size(620, 130);
  }

  set dataSource(chat: CmdChatVO) {
    const type = messageLayoutClass(chat);
    let shown = this.kinds.get(type);
    if (!shown) {
      shown = this.addChild(new type());
      this.kinds.set(type, shown);
    }
    for (const kind of this.kinds.values()) kind.visible = kind === shown;
    shown.show(chat);
  }
}
