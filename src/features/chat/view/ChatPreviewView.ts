import { ease } from '#engine/ease';
import { escapeText, type Markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { on } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, type CmdChatBC } from '#protocol/net';
import { ChatPreviewViewUI } from '#ui/chat/ChatPreviewView';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { ChatPrivateProxy } from '../ChatPrivateProxy';
import { ChatProxy } from '../ChatProxy';
import { ChatUtils } from '../ChatUtils';
import { spoken } from '../words';

const { World, Guild, Private, System, kuaFu, kuaFuRankActivity } = ChatChannel;
const STREET = 'ui/main/main_img_shijie.png';
const FAR = 'ui/main/main_img_kuafu.png';
const ICONS: Readonly<Partial<Record<ChatChannel, string>>> = {
  [Guild]: 'ui/main/main_img_shanghui.png',
  [System]: 'ui/main/main_img_xtong.png',
  [kuaFu]: FAR,
  [kuaFuRankActivity]: FAR,
};
const NAME_COLOUR = '#fff8a7';

/** On the main city: what was said last, and how much is unread that is meant for her. */
export class ChatPreviewView extends ChatPreviewViewUI {
  override $varName = 'ChatPreviewView';

  constructor() {
    super();
    const { SetChatRead, ReadPrivateChat, GetChat, ChatBc, ChatRevokeBc } = CmdCode;
    AppFacade.it.listen(this, {
      ...on([SetChatRead, ReadPrivateChat, NotifyName.CHAT_GET_PRIVATE_TAB], this.count),
      ...on([GetChat, ChatRevokeBc], this.begin),
      [ChatBc]: this.hear,
    });
    this.on('click', this, () => {
      if (OpenMgr.checkTipsOpen(eOpenRefId.chat)) open(this, 'ChatDialogView');
    });
    this.begin();
  }

  private begin(): void {
    this.count();
    if (!this.showLast(World)) this.show(escapeText(Language.sayHello), World);
  }

  private hear(said: CmdChatBC | undefined): void {
    this.count();
    const channel = said?.chat?.channel;
    if (channel && channel !== Private && this.showLast(channel)) {
      this.htmlChatPreview.sway.from({ y: 24 }, 260, ease.quartOut);
    }
  }

  /** What only rolls by is kept among the news. */
  private showLast(channel: ChatChannel): boolean {
    const chat = ChatProxy.re.getChannelChats(channel).at(-1) ?? ChatUtils.getSysChat(1)[0];
    const isFar = chat?.channel === kuaFu && !OpenMgr.checkOpenId(eOpenRefId.kfChat);
    if (!chat?.sender || chat.isRevoke || isFar) return false;
    this.show(spoken(chat, NAME_COLOUR), channel);
    return true;
  }

  private show(text: Markup, channel: ChatChannel): void {
    const { htmlChatPreview, imgBubble } = this;
    imgBubble.skin = ICONS[channel] ?? STREET;
    htmlChatPreview.html = text;
    htmlChatPreview.y = (this.height - htmlChatPreview.contentHeight) / 2;
  }

  private count(): void {
    this.num.setReadNum(ChatPrivateProxy.re.getPrivateNotReadCount() + ChatProxy.re.getChannelNotReadCount(Guild));
  }
}
