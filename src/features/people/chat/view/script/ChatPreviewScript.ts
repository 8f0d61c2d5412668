import { ease } from '#engine/ease';
import { escapeText, type Markup } from '#engine/text/markup';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCHAT_TAB } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { SMediator } from '#framework/view/SMediator';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import type { ChatPreviewViewUI } from '#ui/chat/ChatPreviewView';
import { ChatProxy } from '../../ChatProxy';
import { ChatUtils } from '../../ChatUtils';
import { messageWithSender } from '../../words';

const { Guild, Private, System, kuaFu, kuaFuRankActivity } = ChatChannel;
const SERVER_ICON = 'ui/main/main_img_shijie.png';
const CROSS_SERVER_ICON = 'ui/main/main_img_kuafu.png';
const ICONS: Readonly<Partial<Record<ChatChannel, string>>> = {
  [Guild]: 'ui/main/main_img_shanghui.png',
  [System]: 'ui/main/main_img_xtong.png',
  [kuaFu]: CROSS_SERVER_ICON,
  [kuaFuRankActivity]: CROSS_SERVER_ICON,
};
const NAME_COLOUR = '#fff8a7';

/** Shows the latest message of the public channels (layout `chat/ChatPreviewView`). A tap opens the chat. */
export class ChatPreviewScript extends SMediator {
  static override readonly NAME: string = '#ChatPreviewScript';
  private tab = eCHAT_TAB.WORLD;

  protected override listens(): EventHandlers {
    const { GetChat, ChatRevokeBc, ChatBc } = CmdCode;
    return {
      ...onAny([GetChat, ChatRevokeBc, NotifyName.FUC_OPEN_NEW], this.showTabPreview),
      [ChatBc]: (said) => {
        // Private messages don't appear in the preview.
        if (said?.chat && said.chat.channel !== Private && this.showLast(said.chat.channel)) {
          this.ui.htmlChatPreview.sway.from({ y: 24 }, 260, ease.quartOut);
        }
      },
    };
  }

  private get ui(): ChatPreviewViewUI {
    return this.view as ChatPreviewViewUI;
  }

  /** Chat tab that opens when the player taps the preview. Setting the tab also shows its latest message. */
  set type(tab: eCHAT_TAB) {
    this.tab = tab;
    this.showTabPreview();
  }

  override onStart(): void {
    this.showTabPreview();
  }

  override onClick(): void {
    if (OpenMgr.checkTipsOpen(eOpenRefId.chat)) pushView(this.ui, 'ChatDialogView', [this.tab]);
  }

  private showTabPreview(): void {
    const channel = ChatUtils.chatTabToSendChannel(this.tab);
    if (!this.showLast(channel)) this.show(escapeText(Language.sayHello), channel);
  }

  /**
   * Shows the latest message of a channel. If the channel has none, uses the latest message of the `System` channel.
   * Returns false if the message can't be shown, for example because it has no sender.
   */
  private showLast(channel: ChatChannel): boolean {
    const chat = ChatProxy.re.getChannelChats(channel).at(-1) ?? ChatUtils.getSysChat(1)[0];
    const isFar = chat?.channel === kuaFu && !OpenMgr.checkOpenId(eOpenRefId.kfChat);
    if (!chat?.sender || chat.isRevoke || isFar) return false;
    this.show(messageWithSender(chat, NAME_COLOUR), chat.channel);
    return true;
  }

  private show(text: Markup, channel: ChatChannel): void {
    // Before the chat is unlocked, the preview is hidden. Its text would still load a font file for new players.
    if (!OpenMgr.checkOpenId(eOpenRefId.chat)) return;
    const { ui } = this;
    ui.imgBubble.skin = ICONS[channel] ?? SERVER_ICON;
    ui.htmlChatPreview.html = text;
    ui.htmlChatPreview.y = (ui.height - ui.htmlChatPreview.contentHeight) / 2;
  }
}
