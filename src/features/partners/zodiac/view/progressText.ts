import { type Markup, markup } from '#engine/text/markup';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';

const FEW = '#ea4d49';

/** "2/5", as long as something is left. */
export const progressText = (count: number, total: number): Markup =>
  markup`${HtmlTextUtil.color(`${count}`, FEW)}/${total}`;
