import { getConstantRefNumber } from '#data/ref/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType, type CmdChatRevokeBC, type CmdChatVO, type CmdPrivateChatTab } from '#protocol/net';
import { stripMarkup } from './ChatRules';
import { createCmdChat, createPlayer, isSelf, ownChatSender, sendTimeOf } from './records';

interface PrivateChatState {
  readonly partners: KeyedList<CmdPrivateChatTab>;
  /** Messages of each private chat, by the id of the other player. The inner key is the send time in milliseconds. */
  messages: Map<number, Map<number, CmdChatVO>>;
  /** Player id of the open private chat; -1 if none is open. */
  current: number;
}

/** The player's private chats. Only stores the full history of the chat that was opened last. */
export class ChatPrivateProxy extends StateProxy<PrivateChatState> {
  static override readonly NAME: string = 'ChatPrivateProxy';
  declare static readonly re: ChatPrivateProxy;

  protected fresh(): PrivateChatState {
    return { partners: new KeyedList(({ playerId }) => playerId), messages: new Map(), current: -1 };
  }

  get currentPlayer(): number {
    return this.state.current;
  }
  set currentPlayer(id: number) {
    this.state.current = id;
  }

  // Other players in the private chats, with the number of unread messages

  getPlayes = (): CmdPrivateChatTab[] => this.state.partners.all;
  getPlayer = (id: number): CmdPrivateChatTab | undefined => this.state.partners.get(id);
  addPlayes = (partners: readonly CmdPrivateChatTab[]): void => this.state.partners.patch(partners);
  removePlayer = (id: number): void => this.state.partners.drop([id]);

  /** Number of unread messages in all private chats except the open one. */
  getPrivateNotReadCount = (): number =>
    this.getPlayes().reduce(
      (sum, { playerId, notReadCount }) => sum + (playerId === this.currentPlayer ? 0 : notReadCount),
      0,
    );
  getPrivateNotReadCountById = (id: number): number => this.getPlayer(id)?.notReadCount ?? 0;
  removePrivateNotReadCount(id: number): void {
    const partner = this.getPlayer(id);
    if (partner) partner.notReadCount = 0;
  }

  // Stored messages

  getMessages(partner: number): Map<number, CmdChatVO> {
    const messages = this.state.messages.get(partner) ?? new Map();
    this.state.messages.set(partner, messages);
    return messages;
  }

  getChatInfos = (partner: number): CmdChatVO[] => [...this.getMessages(partner).values()];

  addMessage(partner: number, chat: CmdChatVO): void {
    const messages = this.getMessages(partner);
    messages.set(sendTimeOf(chat), chat);
    const most = getConstantRefNumber('chatMaxNum') || Number.POSITIVE_INFINITY;
    for (const time of messages.keys()) {
      if (messages.size <= most) break;
      messages.delete(time);
    }
  }

  /**
   * Removes one of the player's own messages after the server has refused it. The client shows such messages before the
   * server has accepted them.
   */
  takeBack(partner: number, chat: CmdChatVO): void {
    this.getMessages(partner).delete(sendTimeOf(chat));
    AppFacade.it.eventAll(NotifyName.CHAT_ADD_PRIVATE_LIST);
  }

  removeMessages(): void {
    this.state.messages = new Map();
  }

  /** Stores a message from another player. The player's own messages are already stored when they are sent. */
  receive(chat: CmdChatVO): void {
    const { sender, msg, sendTime, isRead } = chat;
    if (!sender || isSelf(chat)) return;
    const { playerId, playerName, vipLevel, playerPersonality, level } = sender;
    this.addMessage(playerId, chat);
    const lastMsg = chat.type === ChatType.GameServerMsg ? stripMarkup(msg) : msg;
    const notReadCount = this.getPrivateNotReadCountById(playerId) + (playerId === this.currentPlayer ? 0 : 1);
    const last = { lastMsg, lastSendTime: sendTime, isReader: isRead, notReadCount };
    this.addPlayes([createPlayer({ playerId, playerName, vipLevel, playerPersonality, level, ...last })]);
  }

  serMsgRevoke({ senderId, targetId, sendTime, msg }: CmdChatRevokeBC): void {
    const isOwn = senderId === ownChatSender().playerId;
    const messages = this.getChatInfos(isOwn ? targetId : senderId);
    // Search for the revoked message by send time first, then by text: the player's own messages are stored with the
    // client's send time, which the server doesn't know.
    const revoked =
      messages.find((chat) => sendTimeOf(chat) === Number(sendTime)) ??
      messages.find((chat) => chat.msg === msg && isSelf(chat) === isOwn && !chat.isRevoke);
    if (revoked) revoked.isRevoke = true;
  }

  // Requests to the server

  async sendGetPrivateChatTab(): Promise<void> {
    await request(CmdCode.GetPrivateChatTab, null, ({ PrivateChatTabs }) => this.addPlayes(PrivateChatTabs));
    AppFacade.it.eventAll(NotifyName.CHAT_GET_PRIVATE_TAB);
  }

  async sendGetPrivateChatInfo(targetPlayerId: number): Promise<void> {
    await request(CmdCode.GetPrivateChatInfo, { targetPlayerId }, ({ targetChatPlayer, privateChatInfos }) => {
      this.removeMessages();
      const own = ownChatSender();
      for (const { id, msg, data, sendTime, isRevoke } of privateChatInfos) {
        // Only messages that the game has composed contain link data.
        const type = data ? ChatType.GameServerMsg : ChatType.NormalMsg;
        const chat = { channel: ChatChannel.Private, type, msg, data, sendTime, isRevoke };
        const sender = id === own.playerId ? own : targetChatPlayer;
        this.addMessage(targetChatPlayer?.playerId ?? targetPlayerId, createCmdChat(chat, sender));
      }
    });
    AppFacade.it.eventAll(NotifyName.CHAT_ADD_PRIVATE_LIST);
  }

  sendReadPrivateChat = (targetPlayerIds: readonly number[]) =>
    request(CmdCode.ReadPrivateChat, { targetPlayerIds: [...targetPlayerIds] }, () => {
      for (const id of targetPlayerIds) this.removePrivateNotReadCount(id);
    });

  async sendClearPrivateChat(targetPlayerId: number): Promise<void> {
    await request(CmdCode.ClearPrivateChat, { targetPlayerId }, (answer) => this.removePlayer(answer.targetPlayerId));
    AppFacade.it.eventAll(NotifyName.CHAT_GET_PRIVATE_TAB);
  }
}
