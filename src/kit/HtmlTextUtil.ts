import { escapeText, Markup, markup, type TextLike } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import { StringUtil } from '#framework/util/StringUtil';

const SIZE = 22;

/** Pieces of marked-up text. */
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
  /** The indent that begins a letter. */
  table: (text: TextLike = ''): Markup => markup`${text}&nbsp; &nbsp; &nbsp; &nbsp;`,

  /** A sentence whose places "{0}", "{1}" ... may hold markup. */
  format: (sentence: TextLike, ...values: readonly TextLike[]): Markup =>
    Markup.ours(StringUtil.format(escapeText(sentence).source, ...values.map((value) => escapeText(value).source))),

  /** Shows what was written in an editor, whose pictures are as wide as the page; or something else if it is broken. */
  dealEditorContent(box: HtmlBox, html: Markup, width: number, otherwise: string): void {
    try {
      box.html = Markup.ours(html.source.replaceAll('width:100%;', `width:${width};height:0;`));
    } catch {
      box.html = escapeText(otherwise);
    }
  },
};
