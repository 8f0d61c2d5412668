import type { Size } from '#engine/Node';
import { GameConfig } from '#framework/config/GameConfig';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { ChatChannel, type CmdChatVO } from '#protocol/net';
import { isSelf, parseMessageData } from '../records';
import { messageMarkup } from '../words';
import { type RichTextStyle, TextSizeCache } from './TextSizeCache';

// Text styles of chat messages. The list measures all texts in these styles before it creates the cells.

export const bubbleTextStyle: RichTextStyle = { fontSize: 30, leading: 10, boxWidth: 280 };
export const systemTextStyle: RichTextStyle = { fontSize: 22, leading: 10, boxWidth: 486 };
const bubbleTextSizes = new TextSizeCache(bubbleTextStyle);
const systemTextSizes = new TextSizeCache(systemTextStyle);

const BUBBLE_TOP = 42;
const SPACE_BELOW = 5;
const [MIN_ITEM_HEIGHT, MIN_TEXT_HEIGHT] = [130, 80];
const [TEXT_PADDING, MIN_BUBBLE_WIDTH] = [{ width: 80, height: 40 }, 130];
const WARNING_HEIGHT = 42;
const PROJECT_HEIGHT = 260;

/** Whether a message is shown as a system message, which takes the full width of the list. */
export const isSystemMessage = ({ sender, channel }: CmdChatVO): boolean => !sender || channel === ChatChannel.System;

/** Whether a message is shown as a card with an investment project. */
export const isInvestmentCard = (chat: CmdChatVO): boolean =>
  !isSystemMessage(chat) && !chat.isRevoke && parseMessageData(chat)?.type === eGameServerMsgRefId.jianBao;

/** Size of a message's text in pixels, without the padding of its bubble. */
export const messageTextSize = (chat: CmdChatVO): Size =>
  (isSystemMessage(chat) ? systemTextSizes : bubbleTextSizes).of(chat, messageMarkup(chat));

export function bubbleSize(chat: CmdChatVO): Size {
  const { width, height } = messageTextSize(chat);
  return {
    width: Math.max(width + TEXT_PADDING.width, MIN_BUBBLE_WIDTH),
    height: Math.max(height + TEXT_PADDING.height, MIN_TEXT_HEIGHT),
  };
}

/** Whether a private message gets a fraud warning, because it contains one of the keywords that operators have set. */
export const isSuspectedFraud = (chat: CmdChatVO): boolean =>
  chat.channel === ChatChannel.Private &&
  !isSelf(chat) &&
  GameConfig.fraudKey.split(',').some((word) => word !== '' && chat.msg.includes(word));

const bubbleBottom = (chat: CmdChatVO): number =>
  Math.max(MIN_ITEM_HEIGHT, BUBBLE_TOP + bubbleSize(chat).height + SPACE_BELOW);

/** Distance in pixels from the top of the message's list cell to the fraud warning. */
export const fraudWarningTop = bubbleBottom;

/** Height of a message in the chat's list, in pixels. Includes a warning about suspected fraud. */
export function chatMessageHeight(chat: CmdChatVO): number {
  if (isInvestmentCard(chat)) return PROJECT_HEIGHT;
  if (isSystemMessage(chat)) return Math.max(MIN_TEXT_HEIGHT, messageTextSize(chat).height + TEXT_PADDING.height);
  return bubbleBottom(chat) + (isSuspectedFraud(chat) ? WARNING_HEIGHT + SPACE_BELOW : 0);
}
