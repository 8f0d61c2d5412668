import { escapeText, type Markup, markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdChatVO } from '#protocol/net';
import { MsgUtil } from './MsgUtil';

/** What a line says, wherever it is shown. */
export function wordsOf(chat: CmdChatVO): Markup {
  return chat.isRevoke ? escapeText(Language.m121) : MsgUtil.said(chat);
}

/** The same after the name of who says it: "[沈知意]: 早上好". */
export function spoken(chat: CmdChatVO, nameColor: string): Markup {
  const name = chat.sender?.playerName;
  return name ? markup`${HtmlTextUtil.color(`[${name}]:`, nameColor)}&nbsp;${wordsOf(chat)}` : wordsOf(chat);
}
