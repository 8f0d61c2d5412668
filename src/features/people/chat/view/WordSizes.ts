import type { Size } from '#engine/Node';
import type { Markup } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';
import type { CmdChatVO } from '#protocol/net';

/** How words look, and where their lines wrap. */
export type WordLook = Partial<Pick<HtmlBox, 'role' | 'fontSize' | 'color' | 'leading' | 'boxWidth'>>;

/**
 * How much room the lines of the chat take. Rich text is dear to measure: each line is measured once, and again only
 * when it says something else.
 */
export class WordSizes {
  private readonly known = new WeakMap<CmdChatVO, Size & { readonly source: string }>();

  constructor(private readonly look: WordLook) {}

  of(chat: CmdChatVO, words: Markup): Size {
    let size = this.known.get(chat);
    if (size?.source !== words.source) {
      const box = Object.assign(new HtmlBox(), this.look, { html: words });
      size = { source: words.source, width: box.contentWidth, height: box.contentHeight };
      box.destroy();
      this.known.set(chat, size);
    }
    return size;
  }
}
