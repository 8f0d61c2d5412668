import type { Size } from '#engine/Node';
import type { Markup } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';

/** How words look, and where their lines wrap. */
export type WordLook = Partial<Pick<HtmlBox, 'role' | 'fontSize' | 'color' | 'leading' | 'boxWidth'>>;

/**
 * How much room lines take, of the chat or a log. Rich text is dear to measure: each line is measured once, and again only
 * when it says something else.
 */
export class WordSizes {
  private readonly known = new WeakMap<object, Size & { readonly source: string }>();

  constructor(private readonly look: WordLook) {}

  /** By the record that they stand in. */
  of(record: object, words: Markup): Size {
    let size = this.known.get(record);
    if (size?.source !== words.source) {
      const box = Object.assign(new HtmlBox(), this.look, { html: words });
      size = { source: words.source, width: box.contentWidth, height: box.contentHeight };
      box.destroy();
      this.known.set(record, size);
    }
    return size;
  }
}
