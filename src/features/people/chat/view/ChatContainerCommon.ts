import { AutoSizeList } from '#kit/list/AutoSizeList';
import { ChatChannel, type CmdChatVO } from '#protocol/net';
import { ChatUtils } from '../ChatUtils';
import { isSelf, parseMessageData } from '../records';
import { ChatItemBase } from './item/ChatItemBase';
import { chatMessageHeight } from './room';

const GAP = 10;
/** If the end of the list is at most this many pixels away, the list counts as scrolled to the end. */
const END_TOLERANCE = 10;
const FOLLOW_MS = 240;

/** List of the messages in a channel or private chat, latest at the end. */
export class ChatContainerCommon extends AutoSizeList<CmdChatVO, ChatItemBase> {
  /** Number of unread messages, which are the last ones in the list. */
  curNotReadCount = 0;
  /** Called on every scroll of the list, not only when the list reaches its end. */
  methScrollBottom: (() => void) | null = null;

  init(): void {
    this.itemRender = ChatItemBase;
    this.repeatX = 1;
    this.spaceY = GAP;
    this.enableAutoCellSize(chatMessageHeight);
  }

  /**
   * Replaces the messages. Then scrolls to the latest one, unless the player is reading older messages. `jump` always
   * scrolls to the latest message, without an animation.
   */
  setMessage(chats: readonly CmdChatVO[], jump: boolean): void {
    const follows = this.isScrollBottom;
    const isFirst = this.length === 0;
    this.array = chats.filter(isShown);
    if (jump || isFirst) this.goToLast();
    else if (follows) this.tweenTo(this.length - 1, FOLLOW_MS);
  }

  get isScrollBottom(): boolean {
    return this.leftBelow <= END_TOLERANCE;
  }

  /** Number of pixels between the visible messages and the end of the list. */
  get leftBelow(): number {
    const { value, max } = this.scrollBar;
    return max - value;
  }

  goToLast(): void {
    this.scrollTo(this.length - 1);
  }

  /** Scrolls to the first unread message and resets the count. */
  goToUnread(): void {
    this.tweenTo(Math.max(0, this.length - this.curNotReadCount), FOLLOW_MS);
    this.curNotReadCount = 0;
  }

  protected override onScroll(): void {
    super.onScroll();
    this.methScrollBottom?.();
  }
}

/**
 * Whether the list shows a message. Leaves out messages that other players have revoked, and guild messages that the
 * panel above the list (`ChatGuildSys`) shows.
 */
function isShown(chat: CmdChatVO): boolean {
  if (chat.isRevoke && !isSelf(chat)) return false;
  const data = chat.channel === ChatChannel.Guild ? parseMessageData(chat) : null;
  return !data || !ChatUtils.GuildFilterMsgType.includes(data.type);
}
