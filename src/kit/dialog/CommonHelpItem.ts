import { Markup } from '#engine/text/markup';
import { CommonHelpItemUI } from '#ui/kit/dialog/CommonHelpItem';

const BELOW_HEADING = 8;

/** Paragraph of a help text. `setData` splits a text such as "heading_line_line" into a heading and its lines. */
export class CommonHelpItem extends CommonHelpItemUI {
  setData(paragraph: Markup): void {
    const { imgFlower, htmlTitle, htmlContent } = this;
    const [heading = '', ...lines] = paragraph.source.split('_');
    imgFlower.visible = lines.length > 0;
    if (lines.length === 0) {
      // A paragraph without "_" has no heading: show its text in `htmlTitle`, but styled like `htmlContent`.
      htmlTitle.x = 0;
      htmlTitle.boxWidth = htmlContent.boxWidth;
      htmlTitle.leading = htmlContent.leading;
      htmlTitle.dress(htmlContent.role, { fontSize: htmlContent.fontSize });
    }
    htmlTitle.html = Markup.ours(heading);
    htmlContent.html = Markup.ours(lines.join('<br>'));
    htmlContent.y = htmlTitle.contentHeight + BELOW_HEADING;
    this.height = lines.length > 0 ? htmlContent.y + htmlContent.contentHeight : htmlTitle.contentHeight;
  }
}
