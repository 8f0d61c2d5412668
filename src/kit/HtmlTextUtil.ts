import type { HtmlBox } from '#engine/ui/HtmlBox';

const SIZE = 22;

/** Pieces of marked-up text. What players wrote goes through `escapeText` before it comes here. */
export const HtmlTextUtil = {
  color: (text: string | number, color: string): string => `<font color='${color}'>${text}</font>`,
  font: (text: string | number, color: string, size?: number): string =>
    `<font style='fontSize:${size || SIZE};fontFamily:hky' color='${color}'>${text}</font>`,
  setFont: (text: string, family: string): string => `<font style='fontFamily:${family}'>${text}</font>`,
  imageSize: (path: string, width: number, height: number): string =>
    `<img src='${path}' width='${width}' height='${height}'/>`,
  br: (text = ''): string => `${text}<br/>`,
  blank: (text = ''): string => `${text}&nbsp;`,
  blankFront: (text = ''): string => `&nbsp;${text}`,
  /** The indent that begins a letter. */
  table: (text = ''): string => `${text}&nbsp; &nbsp; &nbsp; &nbsp;`,

  /** Shows what was written in an editor, whose pictures are as wide as the page; or something else if it is broken. */
  dealEditorContent(box: HtmlBox, html: string, width: number, otherwise: string): void {
    try {
      box.html = html.replaceAll('width:100%;', `width:${width};height:0;`);
    } catch {
      box.html = otherwise;
    }
  },
};
