import { AutoSizeList } from '#kit/list/AutoSizeList';
import { ChatChannel, type CmdChatVO } from '#protocol/net';
import { ChatUtils } from '../ChatUtils';
import { isSelf, typedData } from '../records';
import { ChatItemBase } from './item/ChatItemBase';
import { heightOf } from './room';

const GAP = 10;
/** So close to the end it counts as read to the end. */
const AT_END = 10;
const FOLLOW_MS = 240;

/** The lines of a channel or of a conversation, the latest at the end. */
export class ChatContainerCommon extends AutoSizeList<CmdChatVO, ChatItemBase> {
  /** So many at the end she hasn't seen yet. */
  curNotReadCount = 0;
  /** Runs whenever it moved. */
  methScrollBottom: (() => void) | null = null;

  init(): void {
    this.itemRender = ChatItemBase;
    this.repeatX = 1;
    this.spaceY = GAP;
    this.enableAutoCellSize(heightOf);
  }

  /** Whoever reads older lines is left there; else the latest come into sight. */
  setMessage(chats: readonly CmdChatVO[], jump: boolean): void {
    const follows = this.isScrollBottom;
    const isFirst = this.length === 0;
    this.array = chats.filter(isShown);
    if (jump || isFirst) this.goToLast();
    else if (follows) this.tweenTo(this.length - 1, FOLLOW_MS);
  }

  get isScrollBottom(): boolean {
    return this.leftBelow <= AT_END;
  }

  /** How far it is to the end. */
  get leftBelow(): number {
    const { value, max } = this.scrollBar;
    return max - value;
  }

  goToLast(): void {
    this.scrollTo(this.length - 1);
  }

  /** To the first one that she hasn't seen. */
  goToUnread(): void {
    this.tweenTo(Math.max(0, this.length - this.curNotReadCount), FOLLOW_MS);
    this.curNotReadCount = 0;
  }

  protected override onScroll(): void {
    super.onScroll();
    this.methScrollBottom?.();
  }
}

/** What was taken back is gone for all others, and the guild's news have a panel of their own. */
function isShown(chat: CmdChatVO): boolean {
  if (chat.isRevoke && !isSelf(chat)) return false;
  const data = chat.channel === ChatChannel.Guild ? typedData(chat) : null;
  return !data || !ChatUtils.GuildFilterMsgType.includes(data.type);
}
