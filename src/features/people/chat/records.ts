import { GlobalData } from '#data/player/GlobalData';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Body } from '#protocol/message';
import { ChatType, CmdChatPlayer, CmdChatVO, CmdPrivateChatTab } from '#protocol/net';

/** A record of the chat that no server sent. */
export const createCmdChat = (chat: Body<CmdChatVO>, sender: Body<CmdChatPlayer> | null): CmdChatVO =>
  Object.assign(new CmdChatVO(), {
    type: ChatType.NormalMsg,
    data: '',
    sendTime: TimerUtils.serverTime,
    ...chat,
    sender: sender && Object.assign(new CmdChatPlayer(), sender),
  });

/** Herself, as her own lines show her. */
export function ownSender(): Body<CmdChatPlayer> {
  const { playerId, nickname, vipLevel, personality, identityRefId, level } = GlobalData.player;
  return { playerId, playerName: nickname, vipLevel, playerPersonality: [...personality], identityRefId, level };
}

export const createPlayer = (partner: Body<CmdPrivateChatTab>): CmdPrivateChatTab =>
  Object.assign(new CmdPrivateChatTab(), partner);

export const isSelf = ({ sender }: CmdChatVO): boolean => sender?.playerId === GlobalData.player.playerId;

export const timeOf = ({ sendTime }: { readonly sendTime: number | bigint }): number => longToNumber(sendTime);

/** What a message of the game carries for its link. */
export interface Typed {
  readonly type: eGameServerMsgRefId;
  readonly uniqueId?: string;
  readonly [field: string]: any;
}

/** Nothing for a plain line, and for what can't be read. */
export function typedData({ data }: Pick<CmdChatVO, 'data'>): Typed | null {
  if (!data.startsWith('{')) return null;
  try {
    const typed = JSON.parse(data);
    return typed.type ? { ...typed, type: Number(typed.type) } : null;
  } catch {
    return null;
  }
}

/** An invitation to invest together, also one that can't be read any more. */
export const isInvestment = (chat: CmdChatVO): boolean =>
  chat.data.includes('type') && (typedData(chat)?.type ?? eGameServerMsgRefId.jianBao) === eGameServerMsgRefId.jianBao;
