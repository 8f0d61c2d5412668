import { GlobalData } from '#data/player/GlobalData';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { MessageBody } from '#protocol/message';
import { ChatType, CmdChatPlayer, CmdChatVO, CmdPrivateChatTab } from '#protocol/net';

/** Creates a chat message on the client. `sender` is null for system messages. */
export const createCmdChat = (chat: MessageBody<CmdChatVO>, sender: MessageBody<CmdChatPlayer> | null): CmdChatVO =>
  Object.assign(new CmdChatVO(), {
    type: ChatType.NormalMsg,
    data: '',
    sendTime: TimerUtils.serverTime,
    ...chat,
    sender: sender && Object.assign(new CmdChatPlayer(), sender),
  });

/** The player's own data, as the sender of a chat message. */
export function ownChatSender(): MessageBody<CmdChatPlayer> {
  const { playerId, nickname, vipLevel, personality, identityRefId, level } = GlobalData.player;
  return { playerId, playerName: nickname, vipLevel, playerPersonality: [...personality], identityRefId, level };
}

/** Creates an entry for the list of private chats. Despite the name, not a player. */
export const createPlayer = (partner: MessageBody<CmdPrivateChatTab>): CmdPrivateChatTab =>
  Object.assign(new CmdPrivateChatTab(), partner);

/** Whether the player wrote this message. */
export const isSelf = ({ sender }: CmdChatVO): boolean => sender?.playerId === GlobalData.player.playerId;

export const sendTimeOf = ({ sendTime }: { readonly sendTime: number | bigint }): number => longToNumber(sendTime);

/** Data for the link in a message composed by the game. Which fields exist depends on `type`. */
export interface ChatMessageData {
  readonly type: eGameServerMsgRefId;
  readonly uniqueId?: string;
  readonly [field: string]: any;
}

/** Parses the link data of a message. Returns null if it has none or if the data is invalid. */
export function parseMessageData({ data }: Pick<CmdChatVO, 'data'>): ChatMessageData | null {
  if (!data.startsWith('{')) return null;
  try {
    const typed = JSON.parse(data);
    return typed.type ? { ...typed, type: Number(typed.type) } : null;
  } catch {
    return null;
  }
}

/**
 * Whether a message is an investment invitation. Also true if the message has link data that can't be parsed, so that
 * `filtrateChat` leaves out the message.
 */
export const isInvestment = (chat: CmdChatVO): boolean =>
  chat.data.includes('type') &&
  (parseMessageData(chat)?.type ?? eGameServerMsgRefId.jianBao) === eGameServerMsgRefId.jianBao;
