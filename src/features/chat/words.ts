import { escapeText, Markup, markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { ChatType, type CmdChatVO } from '#protocol/net';
import { ChatUtils } from './ChatUtils';
import { MsgUtil } from './MsgUtil';

/** What a line says, wherever it is shown. */
export function wordsOf(chat: CmdChatVO): Markup {
  if (chat.isRevoke) return escapeText(Language.m121);
  const isOurs = chat.type === ChatType.GameServerMsg;
  return ChatUtils.parseMsg(chat, isOurs ? MsgUtil.parseFace(Markup.ours(chat.msg)) : MsgUtil.written(chat.msg));
}

/** The same after the name of who says it: "[沈知意]: 早上好". */
export function spoken(chat: CmdChatVO, nameColor: string): Markup {
  const name = chat.sender?.playerName;
  return name ? markup`${HtmlTextUtil.color(`[${name}]:`, nameColor)}&nbsp;${wordsOf(chat)}` : wordsOf(chat);
}
