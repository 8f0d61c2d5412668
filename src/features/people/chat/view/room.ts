import type { Size } from '#engine/Node';
import { GameConfig } from '#framework/config/GameConfig';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { ChatChannel, type CmdChatVO } from '#protocol/net';
import { isSelf, typedData } from '../records';
import { wordsOf } from '../words';
import { type WordLook, WordSizes } from './WordSizes';

// Sizes of messages in the chat window. The list needs them before it creates the items.

export const bubbleLook: WordLook = { fontSize: 30, leading: 10, boxWidth: 280 };
export const newsLook: WordLook = { fontSize: 22, leading: 10, boxWidth: 486 };
const bubbles = new WordSizes(bubbleLook);
const news = new WordSizes(newsLook);

const BUBBLE_TOP = 42;
const BELOW = 5;
const [LEAST_BUBBLE, LEAST_LINE] = [130, 80];
const [AROUND_WORDS, LEAST_WIDTH] = [{ width: 80, height: 40 }, 130];
const WARNING = 42;
const PROJECT = 260;

/** Whether a message has no player as its sender. It then takes the full width of the list. */
export const isNews = ({ sender, channel }: CmdChatVO): boolean => !sender || channel === ChatChannel.System;

/** Whether a message is shown as a card with an investment project. */
export const isProject = (chat: CmdChatVO): boolean =>
  !isNews(chat) && !chat.isRevoke && typedData(chat)?.type === eGameServerMsgRefId.jianBao;

export const wordsSize = (chat: CmdChatVO): Size => (isNews(chat) ? news : bubbles).of(chat, wordsOf(chat));

export function bubbleSize(chat: CmdChatVO): Size {
  const { width, height } = wordsSize(chat);
  return {
    width: Math.max(width + AROUND_WORDS.width, LEAST_WIDTH),
    height: Math.max(height + AROUND_WORDS.height, LEAST_LINE),
  };
}

/** Whether a private message gets a fraud warning, because it contains a keyword that the operator has set. */
export const isSuspicious = (chat: CmdChatVO): boolean =>
  chat.channel === ChatChannel.Private &&
  !isSelf(chat) &&
  GameConfig.fraudKey.split(',').some((word) => word !== '' && chat.msg.includes(word));

const bubbleBottom = (chat: CmdChatVO): number => Math.max(LEAST_BUBBLE, BUBBLE_TOP + bubbleSize(chat).height + BELOW);

/** Vertical position of the fraud warning, below the bubble. */
export const warningTop = bubbleBottom;

export function heightOf(chat: CmdChatVO): number {
  if (isProject(chat)) return PROJECT;
  if (isNews(chat)) return Math.max(LEAST_LINE, wordsSize(chat).height + AROUND_WORDS.height);
  return bubbleBottom(chat) + (isSuspicious(chat) ? WARNING + BELOW : 0);
}
