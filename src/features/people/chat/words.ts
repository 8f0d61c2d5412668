import { escapeText, type Markup, markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdChatVO } from '#protocol/net';
import { MsgUtil } from './MsgUtil';

/** Markup of a message, or a note that it was revoked. */
export function messageMarkup(chat: CmdChatVO): Markup {
  return chat.isRevoke ? escapeText(Language.m121) : MsgUtil.said(chat);
}

/** Markup of a message that begins with the sender's name: "[沈知意]: 早上好". */
export function messageWithSender(chat: CmdChatVO, nameColor: string): Markup {
  const name = chat.sender?.playerName;
  return name
    ? markup`${HtmlTextUtil.color(`[${name}]:`, nameColor)}&nbsp;${messageMarkup(chat)}`
    : messageMarkup(chat);
}
