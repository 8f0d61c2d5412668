import { ease } from '#engine/ease';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, type CmdChatVO } from '#protocol/net';
import type { ChatOtherPanelUI } from '#ui/chat/ChatOtherPanel';
import { bindChatInput } from '../../bindChatInput';
import { ChatProxy } from '../../ChatProxy';

const MAX_MESSAGE_LENGTH = 40;
const INITIAL_MESSAGES = 5;
const [LOW, HIGH] = [214, 450];
const [UP, DOWN] = [90, -90];

/** Guild chat at the bottom of the guild's views. Shows only the latest message until a tap expands it. */
export class ChatOtherPanelScript extends SMediator {
  static override readonly NAME: string = '#ChatOtherPanelScript';
  private chats: readonly CmdChatVO[] = [];
  private isOpen = false;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.ChatBc]: (said) => {
        if (said?.chat?.channel !== ChatChannel.Guild) return;
        this.chats = [...this.chats, said.chat];
        this.show();
      },
    };
  }

  private get ui(): ChatOtherPanelUI {
    return this.view as ChatOtherPanelUI;
  }

  override onStart(): void {
    const { ui } = this;
    bindChatInput(ui, { most: MAX_MESSAGE_LENGTH, channel: () => ChatChannel.Guild });
    ui.boxChatClick.on('click', this, this.toggle);
    this.flush();
  }

  /** Reloads the messages of the guild chat, and collapses the panel so that only the latest message is visible. */
  flush(): void {
    this.chats = ChatProxy.re.getChannelChats(ChatChannel.Guild).slice(-INITIAL_MESSAGES);
    this.isOpen = false;
    this.show();
  }

  private toggle(): void {
    this.isOpen = !this.isOpen;
    this.show();
    this.ui.listChat.sway.from({ y: this.isOpen ? 40 : -40 }, 200, ease.quartOut);
  }

  private show(): void {
    const { ui, chats, isOpen } = this;
    ui.height = isOpen ? HIGH : LOW;
    ui.labHint.text = isOpen ? Language.kk30 : Language.kk29;
    ui.imgArrow.rotation = isOpen ? DOWN : UP;
    ui.labEmpty.visible = chats.length === 0;
    ui.boxHint.visible = chats.length > 1;
    ui.listChat.show(isOpen ? chats : chats.slice(-1));
  }
}
