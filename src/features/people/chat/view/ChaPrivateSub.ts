import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { newestFirst } from '#framework/util/newestFirst';
import { StringUtil } from '#framework/util/StringUtil';
import { CmdCode } from '#protocol/codes';
import type { CmdChatVO, CmdPrivateChatTab } from '#protocol/net';
import { ChaPrivateSubUI } from '#ui/chat/ChaPrivateSub';
import { ChatPrivateProxy } from '../ChatPrivateProxy';
import { ChatProxy } from '../ChatProxy';
import { isSelf } from '../records';

const NOBODY = -1;
/** Delay in milliseconds before the list of chats is requested, so that several messages cause only one request. */
const REQUEST_DELAY = 500;

/** Private tab of the chat window. Shows the list of private chats, or the private chat that the player has opened. */
export class ChaPrivateSub extends ChaPrivateSubUI {
  /** Called when a private chat is opened or closed. */
  changed: (() => void) | null = null;
  private pendingPartner = NOBODY;

  constructor() {
    super();
    this.container.init();
    this.imgReturn.on('click', this, () => this.setData());
    this.listChaPrivate.tapHandler = ({ playerId }) => this.openChat(playerId);
    AppFacade.it.listen(this, {
      ...onAny([NotifyName.CHAT_GET_PRIVATE_TAB, CmdCode.ReadPrivateChat], this.refresh),
      ...onAny([NotifyName.CHAT_ADD_PRIVATE_LIST, CmdCode.ChatRevokeBc], () => this.showMessages(true)),
      [NotifyName.CHAT_ADD_PEOPLE]: this.openChat,
      [NotifyName.CHAT_INFO_PRIVATE_UPDATE]: this.onMessage,
    });
  }

  get playerId(): number {
    return ChatPrivateProxy.re.currentPlayer;
  }
  get isTalking(): boolean {
    return this.playerId !== NOBODY;
  }

  /**
   * Shows the list of private chats. If `partner` is the id of a player, opens the chat with that player as soon as the
   * list contains it.
   */
  setData(partner = NOBODY): void {
    if (this.playerId !== partner) this.leave();
    this.pendingPartner = this.isTalking ? NOBODY : partner;
    this.refresh();
    this.requestPrivateChats();
  }

  /** Closes the open chat and marks its messages as read. */
  leave(): void {
    if (!this.isTalking) return;
    void ChatProxy.re.sendReadPrivateChat([this.playerId]);
    ChatPrivateProxy.re.currentPlayer = NOBODY;
    this.refresh();
    this.changed?.();
  }

  private openChat(partner: number): void {
    this.pendingPartner = NOBODY;
    if (this.playerId === partner) return;
    this.leave();
    const { re } = ChatPrivateProxy;
    re.currentPlayer = partner;
    this.container.curNotReadCount = re.getPrivateNotReadCountById(partner);
    this.container.array = [];
    this.viewEmpty.visible = false;
    void ChatProxy.re.sendGetPrivateChatInfo(partner);
    void ChatProxy.re.sendReadPrivateChat([partner]);
    this.refresh();
    this.changed?.();
  }

  private onMessage(chat: CmdChatVO): void {
    if (!this.isTalking) this.timer(REQUEST_DELAY, this.requestPrivateChats);
    else if (isSelf(chat) || chat.sender?.playerId === this.playerId) this.showMessages(isSelf(chat));
  }

  private requestPrivateChats(): void {
    void ChatProxy.re.sendGetPrivateChatTab();
  }

  private refresh(): void {
    const { isTalking, listChaPrivate, viewEmpty } = this;
    const { re } = ChatPrivateProxy;
    for (const part of [this.container, this.boxWho]) part.visible = isTalking;
    listChaPrivate.visible = !isTalking;
    if (isTalking) {
      this.labWhoPlayerName.text = StringUtil.format(Language.p866, re.getPlayer(this.playerId)?.playerName ?? '');
      return;
    }
    viewEmpty.visible = re.getPlayes().length === 0;
    viewEmpty.text = Language.noPartners;
    if (re.getPlayer(this.pendingPartner)) this.openChat(this.pendingPartner);
    else listChaPrivate.array = newestFirst(re.getPlayes(), lastTime);
  }

  private showMessages(jump: boolean): void {
    if (!this.isTalking) return;
    this.container.setMessage(ChatPrivateProxy.re.getChatInfos(this.playerId), jump);
    this.viewEmpty.visible = this.container.length === 0;
    this.viewEmpty.text = Language.noTalk;
  }
}

const lastTime = ({ lastSendTime }: CmdPrivateChatTab): number => longToNumber(lastSendTime);
