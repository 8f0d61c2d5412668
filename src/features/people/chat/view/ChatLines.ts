import { HtmlBox } from '#engine/ui/HtmlBox';
import { AutoSizeList } from '#kit/list/AutoSizeList';
import type { CmdChatVO } from '#protocol/net';
import { bindChatLinks } from '../links';
import { messageWithSender } from '../words';
import { type RichTextStyle, TextSizeCache } from './TextSizeCache';

const MIN_HEIGHT = 30;

/** Compact list of messages with their senders' names, for small panels. */
export class ChatLines extends AutoSizeList<CmdChatVO, HtmlBox> {
  nameColor = '#f47762';
  fontSize = 22;
  color = '#946348';
  leading = 6;
  private sizes: TextSizeCache | null = null;

  /** Replaces the messages and scrolls to the last one. */
  show(chats: readonly CmdChatVO[]): void {
    if (!this.sizes) this.prepare();
    this.array = chats;
    this.scrollTo(chats.length - 1);
  }

  private prepare(): void {
    const { fontSize, color, leading, width: boxWidth } = this;
    const look: RichTextStyle = { fontSize, color, leading, boxWidth };
    const sizes = new TextSizeCache(look);
    this.sizes = sizes;
    const wordsOf = (chat: CmdChatVO) => messageWithSender(chat, this.nameColor);
    this.itemRender = () => Object.assign(new HtmlBox(), look, { valign: 'middle' });
    this.renderHandler = (line: HtmlBox, index: number) => {
      const chat = this.getItem(index)!;
      line.html = wordsOf(chat);
      line.boxHeight = this.lineSize(index);
      bindChatLinks(line, chat);
    };
    this.enableAutoCellSize((chat) => Math.max(MIN_HEIGHT, sizes.of(chat, wordsOf(chat)).height));
  }
}
