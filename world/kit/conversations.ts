import { stripMarkup } from '#features/people/chat/ChatRules';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, ChatType, type CmdPrivateChatInfo, type CmdPrivateChatTab } from '#protocol/net';
import type { Player } from '../Player';
import { chatPlayerVO, type createTemplateMessage, MAX_CHAT_LINES, nextSendTime } from './chat';
import { defineServerState } from './defineState';

type Message = ReturnType<typeof createTemplateMessage>;

interface PrivateLine {
  readonly id: number;
  readonly msg: string;
  /** Target of the message's link, as JSON; empty if the message has no link. */
  readonly data: string;
  readonly sendTime: number;
}

/** Private chat between two players. */
interface Conversation {
  readonly people: readonly [number, number];
  lines: PrivateLine[];
  /** Time up to which each player has read (`read`) or deleted (`cleared`) the messages, by player id. */
  readonly read: Record<number, number>;
  readonly cleared: Record<number, number>;
}

const conversations = defineServerState('conversations', () => ({ list: [] as Conversation[] }));

const conversationBetween = (a: Player, b: Player): Conversation | undefined =>
  conversations(a).list.find(({ people }) => people.includes(a.id) && people.includes(b.id));

/** Saves a private chat message and sends it to both players: clients only show messages from the server. */
export function sendPrivateChat(from: Player, to: Player, words: string | Message): void {
  let conversation = conversationBetween(from, to);
  if (!conversation) {
    conversation = { people: [from.id, to.id], lines: [], read: {}, cleared: {} };
    conversations(from).list.push(conversation);
  }
  const message = typeof words === 'string' ? { type: ChatType.NormalMsg, msg: words, data: '' } : words;
  const { msg, data } = message;
  const sendTime = nextSendTime(from, ChatChannel.Private);
  conversation.lines = [...conversation.lines, { id: from.id, msg, data, sendTime }].slice(-MAX_CHAT_LINES);
  const chat = { ...message, channel: ChatChannel.Private, sendTime, sender: chatPlayerVO(from) };
  for (const one of [from, to]) one.tell(CmdCode.ChatBc, { chat });
}

const linesFor = (player: Player, { lines, cleared }: Conversation): PrivateLine[] =>
  lines.filter(({ sendTime }) => sendTime > (cleared[player.id] ?? 0));

export const privateChatWith = (player: Player, partner: Player): MessageBody<CmdPrivateChatInfo>[] => {
  const conversation = conversationBetween(player, partner);
  return conversation ? linesFor(player, conversation) : [];
};

/** The player's private chats, each with the last message and the number of unread messages. */
export const privateChatTabs = (player: Player): MessageBody<CmdPrivateChatTab>[] =>
  conversations(player).list.flatMap((conversation) => {
    const { people, read } = conversation;
    const lines = people.includes(player.id) ? linesFor(player, conversation) : [];
    const last = lines.at(-1);
    const partner = player.world.players.get(people.find((id) => id !== player.id)!);
    if (!last || !partner) return [];
    const unread = lines.filter(({ id, sendTime }) => id === partner.id && sendTime > (read[player.id] ?? 0)).length;
    const lastSaid = { lastMsg: last.data ? stripMarkup(last.msg) : last.msg, lastSendTime: last.sendTime };
    return { ...chatPlayerVO(partner), ...lastSaid, notReadCount: unread, isReader: unread === 0 };
  });

export function markPrivateChatRead(player: Player, partner: Player): void {
  const conversation = conversationBetween(player, partner);
  if (conversation) conversation.read[player.id] = conversation.lines.at(-1)?.sendTime ?? 0;
}

/** Hides all messages sent so far in a private chat from `player`. The other player still sees the messages. */
export function clearPrivateChat(player: Player, partner: Player): void {
  const conversation = conversationBetween(player, partner);
  if (conversation) conversation.cleared[player.id] = conversation.lines.at(-1)?.sendTime ?? 0;
}
