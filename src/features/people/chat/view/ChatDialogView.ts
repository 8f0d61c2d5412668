import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { Markup, markup } from '#engine/text/markup';
import { RemoteProxy } from '#features/contests/rank/RemoteProxy';
import { SpokesmanProxy } from '#features/contests/spokesman/SpokesmanProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCHAT_TAB } from '#framework/enums/chat';
import { ColorConsts } from '#framework/enums/colours';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { type ChatChannel, type CmdChatBC, CmdRemoteFunction } from '#protocol/net';
import { ChatViewUI } from '#ui/chat/ChatView';
import { bindChatInput } from '../bindChatInput';
import { ChatProxy } from '../ChatProxy';
import { stammer } from '../ChatRules';
import { ChatUtils } from '../ChatUtils';
import { ePrank } from '../pranks';
import type { ChatContainerCommon } from './ChatContainerCommon';

const { KF, WORLD, GUILD, SYSTEM, PRIVATE } = eCHAT_TAB;
const LOCAL_TABS: readonly eCHAT_TAB[] = [WORLD, GUILD, SYSTEM, PRIVATE];
/**
 * Limits for two buttons that scroll the list. If there are more unread messages than `MANY_UNREAD`, a button leads to
 * the first of them. If the end of the list is at least `FAR_FROM_END` pixels away, a button leads to the latest
 * message.
 */
const [MANY_UNREAD, FAR_FROM_END] = [10, 1000];

/** Chat window with tabs for the channels and for private chats. */
export class ChatDialogView extends view(ChatViewUI, eOpenRefId.chat)<
  readonly [tab?: eCHAT_TAB, partner?: number] | undefined
> {
  static override readonly NAME: string = 'ChatDialogView';
  /** Reuse the open window when the chat is opened again, to keep the text that the player is typing. */
  override readonly goesOn = true;
  /** The cross-server tab comes first if it is available. */
  private readonly tabs = isCrossServerChatOpen() ? [KF, ...LOCAL_TABS] : LOCAL_TABS;
  private tab = this.tabs[0]!;
  private showDraft!: () => void;

  protected override listens(): EventHandlers {
    const { SetChatRead, ReadPrivateChat, GetChat, ChatBc, ChatRevokeBc, ChatAllBc } = CmdCode;
    const { SpokesmanInfo, SpokesmanPermissionBc, SpokesmanPermissionCancelBc } = CmdCode;
    return {
      ...onAny([SetChatRead, ReadPrivateChat, NotifyName.CHAT_GET_PRIVATE_TAB], this.countUnread),
      [ChatRevokeBc]: () => {
        this.showMessages(false);
        this.countUnread();
      },
      // Sent when the player has joined or left a guild, which changes the messages of the guild channel.
      [ChatAllBc]: ({ channel }) => this.onChannelsLoaded([channel]),
      [GetChat]: ({ channels }) => this.onChannelsLoaded(channels),
      [ChatBc]: this.onMessage,
      ...onAny([SpokesmanInfo, SpokesmanPermissionBc, SpokesmanPermissionCancelBc], this.showFoot),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listTab.array = this.tabs;
    ui.listTab.selectHandler = (index: number) => this.onSelectChange(this.tabs[index]!);
    ui.listChat.init();
    for (const list of [ui.listChat, ui.viewPrivate.container]) list.methScrollBottom = () => this.showJumps();
    ui.viewPrivate.changed = () => this.showFoot();
    this.showDraft = bindChatInput(ui, {
      most: getConstantRefNumber('CHAT_MSG_MAX_LEN'),
      channel: () => this.channel,
      target: () => (this.tab === PRIVATE ? ui.viewPrivate.playerId : -1),
      utter: (text) => (isStammering() ? stammer(text) : text),
      closed: () => (this.lacksGuild ? Language.m124 : ''),
    });
    Object.assign(ui.htmlSysCount, { color: ColorConsts.YELLOW8, fontSize: 20, leading: 6, boxWidth: 400 });
    ui.htmlSysCount.html = markup`${Language.m119}<br/>${Markup.ours(getConstantRefValue('CHAT_FRIENDSHIP_TIPS'))}`;
    ui.imgHide.on('click', this, () => {
      UserLocalStore.setChatSysTipsHide();
      this.showPanels();
    });
    ui.lblServers.text = StringUtil.format(Language.p1000, RemoteProxy.re.getChatServerStr());
    ui.btnServers.clickHandler = () => pushView(ui.btnServers, 'InvestServerList', ['ChatDialogView']);
    ui.btnPersonality.on('click', this, () => pushView(ui.btnPersonality, 'PlayerPersonalityView'));
    ui.btnAddPrivate.clickHandler = () => pushView(ui.btnAddPrivate, 'ChaAddPrivateDialog');
    ui.boxUnreadChat.on('click', this, () => {
      this.list.goToUnread();
      this.showJumps();
    });
    for (const jump of [ui.boxNewChat, ui.imgDown]) jump.on('click', this, () => this.list.goToLast());
  }

  protected override updateUI(): void {
    const [tab, partner] = this.args ?? [];
    this.onSelectChange(tab || this.tab, partner);
  }

  private get channel(): ChatChannel {
    return ChatUtils.chatTabToSendChannel(this.tab);
  }
  /** Whether the guild tab is open although the player has no guild. */
  private get lacksGuild(): boolean {
    return this.tab === GUILD && !(GlobalData.player.guildId > 0);
  }
  private get list(): ChatContainerCommon {
    return this.tab === PRIVATE ? this.ui.viewPrivate.container : this.ui.listChat;
  }

  onSelectChange(tab: eCHAT_TAB, partner?: number): void {
    const { listTab, listChat, viewPrivate, viewFace } = this.ui;
    if (tab === PRIVATE && !OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) {
      listTab.selectedIndex = this.tabs.indexOf(this.tab);
      return;
    }
    if (tab !== PRIVATE) viewPrivate.leave();
    this.tab = tab;
    listTab.selectedIndex = this.tabs.indexOf(tab);
    listChat.curNotReadCount = ChatProxy.re.getChannelNotReadCount(this.channel);
    listChat.visible = tab !== PRIVATE;
    viewPrivate.visible = tab === PRIVATE;
    viewFace.visible = false;
    this.showPanels();
    this.showFoot();
    if (tab === PRIVATE) viewPrivate.setData(partner);
    this.showMessages(true);
    this.markRead();
  }

  /** Redraws the open tab if its messages were loaded or reset. */
  private onChannelsLoaded(channels: readonly ChatChannel[]): void {
    this.countUnread();
    if (this.tab === PRIVATE || !channels.includes(this.channel)) return;
    this.ui.listChat.curNotReadCount = ChatProxy.re.getChannelNotReadCount(this.channel);
    this.showMessages(false);
    this.markRead();
  }

  private showPanels(): void {
    const { boxSysTips, guildSys, imgKfServer } = this.ui;
    imgKfServer.visible = this.tab === KF;
    boxSysTips.visible = !UserLocalStore.getChatSysTipsHide();
    guildSys.visible = this.tab === GUILD;
    if (guildSys.visible) guildSys.show();
  }

  private showFoot(): void {
    const { boxSendChat, labSysDesc, banChat, btnAddPrivate, viewPrivate } = this.ui;
    labSysDesc.visible = this.tab === SYSTEM;
    btnAddPrivate.visible = this.tab === PRIVATE && !viewPrivate.isTalking;
    this.refreshBanned();
    boxSendChat.visible = !labSysDesc.visible && !btnAddPrivate.visible && !banChat.visible;
    this.showDraft();
    this.showJumps();
  }

  /** Replaces the text input of the `World` tab by a countdown while the player is muted. */
  private refreshBanned(): void {
    const { banChat, lbBanTime } = this.ui;
    const left = this.tab === WORLD ? SpokesmanProxy.re.infoVO.bannedChatTime : 0;
    banChat.visible = left > 0;
    const show = (rest: number): void => {
      lbBanTime.text = TimerUtils.leftTime(rest, 'hh:mm:ss');
    };
    if (left > 0) countdown(lbBanTime, TimerUtils.serverTime + left, show, () => this.showFoot());
    else stopCountdown(lbBanTime);
  }

  private onMessage(said: CmdChatBC | undefined): void {
    this.countUnread();
    // An event without a message means that pranks have started or ended. Refresh the pranks beside the messages.
    if (!said?.chat) {
      this.list.refresh();
      return;
    }
    // Always redraw: a message for the rolling banner is also copied into the `World` or `System` channel.
    this.showMessages(false);
    if (said.chat.channel === this.channel) this.markRead();
  }

  private showMessages(jump: boolean): void {
    const { listChat, viewEmpty } = this.ui;
    viewEmpty.visible = false;
    if (this.tab === PRIVATE) return;
    listChat.setMessage(ChatProxy.re.getChannelChats(this.channel), jump);
    viewEmpty.visible = listChat.length === 0;
    viewEmpty.text = this.lacksGuild ? Language.m124 : Language.noTalk;
    this.showJumps();
  }

  private showJumps(): void {
    const { boxUnreadChat, labUnread, boxNewChat, imgDown, viewPrivate } = this.ui;
    const { list } = this;
    const isShown = this.tab !== PRIVATE || viewPrivate.isTalking;
    boxUnreadChat.visible = isShown && list.curNotReadCount > MANY_UNREAD;
    labUnread.text = StringUtil.format(Language.unreadLines, list.curNotReadCount);
    boxNewChat.visible = isShown && list.leftBelow >= FAR_FROM_END;
    imgDown.visible = isShown && !list.isScrollBottom && !boxNewChat.visible;
  }

  private markRead(): void {
    // Don't show the busy overlay for this request, which is sent after each new message.
    if (this.tab !== PRIVATE) SocketMgr.it.quietly(() => void ChatProxy.re.sendSetChatRead(this.channel));
    this.countUnread();
  }

  private countUnread(): void {
    this.ui.listTab.refresh();
  }

  protected override onClose(): void {
    this.ui.viewPrivate.leave();
  }
}

function isCrossServerChatOpen(): boolean {
  const { KuaFuChat } = CmdRemoteFunction;
  const { re } = RemoteProxy;
  return (
    OpenMgr.checkOpenId(eOpenRefId.kfChat) && re.getFuncOpen(KuaFuChat) && re.getGroupServerIds(KuaFuChat).length > 0
  );
}

function isStammering(): boolean {
  const option = ChatProxy.re.getPrank(GlobalData.player.playerId)?.prankOptId ?? 0;
  return InteractionOptionRefMgr.it.getInteractionOptionRef(option)?.operateRefId === ePrank.cloud;
}
