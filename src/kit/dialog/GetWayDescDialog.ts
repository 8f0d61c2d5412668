import { Markup } from '#engine/text/markup';
import { view } from '#framework/view/view';
import { GetWayDescDialogUI } from '#ui/kit/dialog/GetWayDescDialog';

/** Opening arguments. `ways` are the ids of the navigation targets that the dialog lists. */
export type GetWayDescArgs = readonly [ways?: readonly number[], text?: Markup, title?: string];

const MAX_DESC_HEIGHT = 320;

/** Explains how an activity works, and lists the views where the player can take part. */
export class GetWayDescDialog extends view(GetWayDescDialogUI)<GetWayDescArgs> {
  protected override updateUI(): void {
    const { lbTitle, boxText, panelDesc, htmlDesc, listChannel } = this.ui;
    const [ways = [], text = Markup.ours(''), title = ''] = this.args ?? [];
    lbTitle.text = title || lbTitle.text;
    htmlDesc.html = text;
    panelDesc.height = Math.min(MAX_DESC_HEIGHT, htmlDesc.contentHeight);
    boxText.height = panelDesc.height + 2 * panelDesc.y;
    listChannel.array = ways;
  }
}
