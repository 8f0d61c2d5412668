import type { Size } from '#engine/Node';
import type { Markup } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';

/** Style and maximum width of a rich text. */
export type RichTextStyle = Partial<Pick<HtmlBox, 'role' | 'fontSize' | 'color' | 'leading' | 'boxWidth'>>;

/** Caches the sizes of rich texts, since measuring is slow. A text is measured again only after a change. */
export class TextSizeCache {
  private readonly sizes = new WeakMap<object, Size & { readonly source: string }>();

  constructor(private readonly look: RichTextStyle) {}

  /** Size of the text `words` in pixels. The cache key is `record`, the message or log entry with this text. */
  of(record: object, words: Markup): Size {
    let size = this.sizes.get(record);
    if (size?.source !== words.source) {
      const box = Object.assign(new HtmlBox(), this.look, { html: words });
      size = { source: words.source, width: box.contentWidth, height: box.contentHeight };
      box.destroy();
      this.sizes.set(record, size);
    }
    return size;
  }
}
