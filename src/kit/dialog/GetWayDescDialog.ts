import { GetWayDescDialogUI } from '#ui/common/GetWayDescDialog';
import { FilledDialog } from './FilledDialog';

export type GetWayDescArgs = readonly [ways?: readonly number[], html?: string, title?: string];

const MOST_HEIGHT = 320;

/** How something is played, and where. */
export class GetWayDescDialog extends FilledDialog<GetWayDescDialogUI, GetWayDescArgs> {
  static override readonly NAME: string = 'GetWayDescDialog';

  protected readonly layout = GetWayDescDialogUI;

  protected updateUI(): void {
    const { lbTitle, boxText, panelDesc, htmlDesc, listChannel } = this.ui;
    const [ways = [], html = '', title = ''] = this.args ?? [];
    lbTitle.text = title || lbTitle.text;
    htmlDesc.html = html;
    panelDesc.height = Math.min(MOST_HEIGHT, htmlDesc.contentHeight);
    boxText.height = panelDesc.height + 2 * panelDesc.y;
    listChannel.array = ways;
  }
}
