import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { escapeText, type Markup } from '#engine/text/markup';
import { Second } from '#framework/constants';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { InputMgr } from '#framework/util/InputMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { isTextLengthValid } from '#framework/util/textLength';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { NoticeVO } from '#platform/notice/NoticeVO';
import { CmdCode } from '#protocol/codes';
import {
  ChatChannel,
  ChatType,
  type CmdChatBC,
  type CmdChatRevokeBC,
  type CmdChatVO,
  CmdPrankInfo,
} from '#protocol/net';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { GameServerMsgRefMgr } from './ChatRefs';
import { chatHooks } from './hooks';
import { MsgUtil } from './MsgUtil';
import { createCmdChat, ownChatSender, parseMessageData, sendTimeOf } from './records';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** New chat message, or undefined if only the pranks on players have changed. */
    [CmdCode.ChatBc]: CmdChatBC | undefined;
    [CmdCode.GetChat]: { readonly channels: readonly ChatChannel[] };
    [NotifyName.CHAT_INFO_UPDATE]: CmdChatVO;
    [NotifyName.CHAT_INFO_PRIVATE_UPDATE]: CmdChatVO;
  }
}

interface ChatState {
  /** Messages by channel, oldest first. */
  readonly lines: Map<ChatChannel, CmdChatVO[]>;
  readonly unread: Map<ChatChannel, number>;
  /** Latest prank on each player, by player id. */
  readonly pranks: Map<number, CmdPrankInfo>;
}

const { World, Guild, Private, System, Rolling, Horn, RollingAndWorld, RollingAndSystem } = ChatChannel;
const ROLLING_CHANNELS: readonly ChatChannel[] = [Rolling, Horn, RollingAndWorld, RollingAndSystem];
const INVITATION_CHANNELS: readonly ChatChannel[] = [World, Guild, Private];
const PRANK_CHECK_INTERVAL = 30 * Second;

/** Messages of all channels except private chats, and the pranks on their senders. */
export class ChatProxy extends StateProxy<ChatState> {
  static override readonly NAME: string = 'ChatProxy';
  declare static readonly re: ChatProxy;

  protected fresh(): ChatState {
    return { lines: new Map(), unread: new Map(), pranks: new Map() };
  }

  override onRegister(): void {
    const { it } = SocketMgr;
    it.on(CmdCode.ChatBc, this, this.onMessage);
    it.on(CmdCode.ChatRevokeBc, this, this.revoke);
    it.on(CmdCode.ChatAllBc, this, ({ channel }) => {
      this.state.lines.set(channel, []);
      this.state.unread.delete(channel);
      void this.sendGetChat(channel);
      AppFacade.it.eventAll(CmdCode.ChatAllBc, { channel });
    });
    it.on(CmdCode.PlayerPrankBc, this, ({ prank }) => {
      if (!prank) return;
      this.state.pranks.set(prank.targetId, prank);
      AppFacade.it.sendNotification(CmdCode.ChatBc);
    });
    clock.real.loop(PRANK_CHECK_INTERVAL, this, this.removeEndedPranks);
  }

  /** Called at midnight: the player can play all pranks again. */
  override dealOClock(): void {
    const { prank } = GlobalData.player;
    if (prank) prank.counts = [];
  }

  getPrank = (playerId: number): CmdPrankInfo | null => this.state.pranks.get(playerId) ?? null;
  getChannelNotReadCount = (channel: ChatChannel): number => this.state.unread.get(channel) ?? 0;

  /** Messages of the given channels. Leaves out investment invitations that the player can't accept any more. */
  getChannelChats = (...channels: readonly ChatChannel[]): CmdChatVO[] =>
    channels.flatMap((channel) =>
      (this.state.lines.get(channel) ?? []).filter(
        (chat) => !INVITATION_CHANNELS.includes(channel) || isStillOpen(chat),
      ),
    );

  /**
   * Adds a message to its channel and removes the oldest one if there are too many. In the contest channel, the limit
   * applies to each contest separately.
   */
  setChannelChat(chat: CmdChatVO): void {
    const lines = this.state.lines.get(chat.channel) ?? [];
    const most = getConstantRefNumber('chatMaxNum') || Number.POSITIVE_INFINITY;
    const room = lines.filter(({ activityId }) => activityId === chat.activityId);
    const oldest = room.length >= most ? room[0] : undefined;
    this.state.lines.set(chat.channel, [...lines.filter((line) => line !== oldest), chat]);
  }

  private clearRoom({ activityId, channel }: CmdChatVO): void {
    const lines = this.state.lines.get(channel) ?? [];
    const others = lines.filter((line) => line.activityId !== activityId);
    this.state.lines.set(channel, others);
  }

  // Requests to the server

  /** Checks a message and sends it. If it isn't allowed, shows the reason and returns false. */
  async sendSendChat(channel: ChatChannel, type: ChatType, text: string, target = -1, extParam = ''): Promise<boolean> {
    const most = getConstantRefNumber('CHAT_MSG_MAX_LEN');
    if (channel === Private && target === -1) return refuse(Language.p11);
    if (!isTextLengthValid(text, getConstantRefNumber('CHAT_MSG_MIN_LEN'), most)) {
      return refuse(`${Language.p111}${most}${Language.p112}`);
    }
    const { result, msg, fault = Language.p536 } = await InputMgr.msgSecCheck(text);
    if (!result) return refuse(fault);
    const own = channel === Private ? createCmdChat({ channel, msg }, ownChatSender()) : null;
    if (own) ChatPrivateProxy.re.addMessage(target, own);
    const body = {
      channel,
      type,
      msg,
      ...(target !== -1 && { targetPlayerId: target }),
      ...(extParam && { extParam }),
    };
    try {
      await request(CmdCode.SendChat, body);
    } catch (reason) {
      if (own) ChatPrivateProxy.re.takeBack(target, own);
      throw reason;
    }
    return true;
  }

  async sendGetChat(channel: ChatChannel, extParam?: string): Promise<void> {
    const { chats, lastReadInfos } = await SocketMgr.it.send(
      CmdCode.GetChat,
      extParam === undefined ? { channel } : { channel, extParam },
    );
    const [first] = chats;
    if (first) this.clearRoom(first);
    for (const chat of chats) this.storeMessage(chat);
    for (const { channel: of, notReadCount } of lastReadInfos) this.state.unread.set(of, notReadCount);
    if (first?.channel === World || first?.channel === Private) this.storePranks(chats);
    const channels = [...chats, ...lastReadInfos].map((one) => one.channel as ChatChannel);
    AppFacade.it.eventAll(CmdCode.GetChat, { channels: [...new Set(channels)] });
  }

  /**
   * Marks all messages of a channel as read, including the investment invitations that `getChannelChats` leaves out.
   */
  async sendSetChatRead(channel: ChatChannel): Promise<void> {
    const last = this.state.lines.get(channel)?.at(-1);
    if (!last) return;
    await request(
      CmdCode.SetChatRead,
      { channel, senderId: last.sender?.playerId ?? 0, sendTime: last.sendTime },
      () => void this.state.unread.set(channel, 0),
    );
  }

  sendPrankOther = (targetId: number, prankOptId: number) =>
    request(CmdCode.PrankOther, { targetId, prankOptId }, ({ prank }) => {
      GlobalData.player.prank = prank;
    });

  sendGetPrivateChatTab = (): Promise<void> => ChatPrivateProxy.re.sendGetPrivateChatTab();
  sendGetPrivateChatInfo = (partner: number): Promise<void> => ChatPrivateProxy.re.sendGetPrivateChatInfo(partner);
  sendReadPrivateChat = (partners: readonly number[]) => ChatPrivateProxy.re.sendReadPrivateChat(partners);
  sendClearPrivateChat = (partner: number): Promise<void> => ChatPrivateProxy.re.sendClearPrivateChat(partner);

  // Updates from the server

  private onMessage(message: CmdChatBC): void {
    const { chat } = message;
    if (!chat) return;
    this.storeMessage(chat);
    if (chat.channel !== Private) this.state.unread.set(chat.channel, this.getChannelNotReadCount(chat.channel) + 1);
    AppFacade.it.eventAll(CmdCode.ChatBc, message);
    if (chat.channel === Private) AppFacade.it.eventAll(NotifyName.CHAT_INFO_PRIVATE_UPDATE, chat);
    else AppFacade.it.sendNotification(NotifyName.CHAT_INFO_UPDATE, chat);
  }

  private storeMessage(chat: CmdChatVO): void {
    if (chat.channel === Private) ChatPrivateProxy.re.receive(chat);
    else if (ROLLING_CHANNELS.includes(chat.channel)) this.showBanner(chat);
    else this.setChannelChat(chat);
  }

  /** Shows a message in the rolling banner. Also adds it to the system or world chat, except in channel `Rolling`. */
  private showBanner(chat: CmdChatVO): void {
    const { channel, sender, data, sendTime } = chat;
    const text = rollingText(chat);
    const isHorn = channel === Horn;
    const notice = isHorn
      ? NoticeVO.createCustom(HtmlTextUtil.format('{0}:{1}', sender?.playerName ?? '', text))
      : NoticeVO.createSystem(text);
    EventCenter.eventAll(NotifyName.NOTICE, { eventName: NotifyName.NOTICE_OPEN, args: { notice } });
    const copy = { type: ChatType.GameServerMsg, msg: text.source, sendTime };
    if (channel === RollingAndSystem) this.setChannelChat(createCmdChat({ ...copy, channel: System }, null));
    else if (channel !== Rolling) {
      this.setChannelChat(createCmdChat({ ...copy, channel: World, data }, isHorn ? sender : null));
    }
  }

  private revoke(message: CmdChatRevokeBC): void {
    const { channel, senderId, sendTime } = message;
    if (channel === Private) {
      ChatPrivateProxy.re.serMsgRevoke(message);
      void this.sendGetPrivateChatTab();
    } else {
      const revoked = this.state.lines
        .get(channel)
        ?.find((chat) => sendTimeOf(chat) === longToNumber(sendTime) && (chat.sender?.playerId ?? 0) === senderId);
      if (revoked) revoked.isRevoke = true;
      void this.sendGetChat(channel);
    }
    AppFacade.it.eventAll(CmdCode.ChatRevokeBc, message);
  }

  private storePranks(chats: readonly CmdChatVO[]): void {
    for (const { sender } of chats) {
      if (!sender || sender.prankOptId <= 0) continue;
      const { playerId: targetId, prankOptId, startTime, endTime } = sender;
      this.state.pranks.set(targetId, Object.assign(new CmdPrankInfo(), { targetId, prankOptId, startTime, endTime }));
    }
  }

  private removeEndedPranks(): void {
    for (const [id, { endTime }] of this.state.pranks) {
      if (longToNumber(endTime) < TimerUtils.serverTime) this.state.pranks.delete(id);
    }
    AppFacade.it.sendNotification(CmdCode.ChatBc);
  }
}

function refuse(tip: string): false {
  gameHooks.showTips(tip);
  return false;
}

function isStillOpen(chat: CmdChatVO): boolean {
  const typed = parseMessageData(chat);
  return typed?.type !== eGameServerMsgRefId.jianBao || !typed.uniqueId || chatHooks.knowsInvestment(typed.uniqueId);
}

/**
 * Text for the rolling banner. `msg` is either the id of a message template or the text itself. Texts written by
 * players are escaped.
 */
function rollingText({ msg, data, channel }: CmdChatVO): Markup {
  const template = GameServerMsgRefMgr.it.getGameServerMsgRefById(Number(msg));
  if (!template && channel === Horn) return escapeText(msg);
  const parameters = data ? data.split('&') : [Language.p12];
  return MsgUtil.parseFace(MsgUtil.parseSystemMsg(template?.msg ?? msg, parameters));
}
