import { type Markup, markup } from '#engine/text/markup';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';

const FEW = '#ea4d49';

/** Formats incomplete progress as "2/5", with the count in red. */
export const zodiacProgressText = (count: number, total: number): Markup =>
  markup`${HtmlTextUtil.color(`${count}`, FEW)}/${total}`;
