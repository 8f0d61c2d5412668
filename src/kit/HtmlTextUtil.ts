import { escapeText, Markup, markup, type TextLike } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import { StringUtil } from '#framework/util/StringUtil';

const SIZE = 22;

/** Builds markup for `HtmlBox`: colours, fonts, images, spaces and line breaks. */
export const HtmlTextUtil = {
  color: (text: TextLike, color: string): Markup => markup`<font color='${color}'>${text}</font>`,
  font: (text: TextLike, color: string, size?: number): Markup =>
    markup`<font style='fontSize:${size || SIZE};fontFamily:hky' color='${color}'>${text}</font>`,
  setFont: (text: TextLike, family: string): Markup => markup`<font style='fontFamily:${family}'>${text}</font>`,
  imageSize: (path: string, width: number, height: number): Markup =>
    markup`<img src='${path}' width='${width}' height='${height}'/>`,
  br: (text: TextLike = ''): Markup => markup`${text}<br/>`,
  blank: (text: TextLike = ''): Markup => markup`${text}&nbsp;`,
  blankFront: (text: TextLike = ''): Markup => markup`&nbsp;${text}`,
  /** Appends a wide space, like a tab, to a text. Without a text, returns only the space, for example as an indent. */
  table: (text: TextLike = ''): Markup => markup`${text}&nbsp; &nbsp; &nbsp; &nbsp;`,

  /** Replaces "{0}", "{1}", … in a text. The values may contain markup. */
  format: (sentence: TextLike, ...values: readonly TextLike[]): Markup =>
    Markup.ours(StringUtil.format(escapeText(sentence).source, ...values.map((value) => escapeText(value).source))),

  /**
   * Shows a text that operators wrote in a rich-text editor, such as an in-game mail. Full-width images in the text get
   * this `width` in pixels. If the markup is broken, shows `otherwise`.
   */
  dealEditorContent(box: HtmlBox, html: Markup, width: number, otherwise: string): void {
    try {
      box.html = Markup.ours(html.source.replaceAll('width:100%;', `width:${width};height:0;`));
    } catch {
      box.html = escapeText(otherwise);
    }
  },
};
