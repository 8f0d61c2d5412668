import { HtmlBox } from '#engine/ui/HtmlBox';
import { AutoSizeList } from '#kit/list/AutoSizeList';
import type { CmdChatVO } from '#protocol/net';
import { bindLinks } from '../links';
import { spoken } from '../words';
import { type WordLook, WordSizes } from './WordSizes';

const LEAST = 30;

/** Compact list of messages with their senders' names, for small panels. */
export class ChatLines extends AutoSizeList<CmdChatVO, HtmlBox> {
  nameColor = '#f47762';
  fontSize = 22;
  color = '#946348';
  leading = 6;
  private sizes: WordSizes | null = null;

  /** Replaces the messages and scrolls to the last one. */
  show(chats: readonly CmdChatVO[]): void {
    if (!this.sizes) this.prepare();
    this.array = chats;
    this.scrollTo(chats.length - 1);
  }

  private prepare(): void {
    const { fontSize, color, leading, width: boxWidth } = this;
    const look: WordLook = { fontSize, color, leading, boxWidth };
    const sizes = new WordSizes(look);
    this.sizes = sizes;
    const wordsOf = (chat: CmdChatVO) => spoken(chat, this.nameColor);
    this.itemRender = () => Object.assign(new HtmlBox(), look, { valign: 'middle' });
    this.renderHandler = (line: HtmlBox, index: number) => {
      const chat = this.getItem(index)!;
      line.html = wordsOf(chat);
      line.boxHeight = this.lineSize(index);
      bindLinks(line, chat);
    };
    this.enableAutoCellSize((chat) => Math.max(LEAST, sizes.of(chat, wordsOf(chat)).height));
  }
}
