import { PreDescRefMgr, SystemDescRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CommonHelpDialogUI } from '#ui/kit/dialog/CommonHelpDialog';
import { CommonHelpItem } from './CommonHelpItem';

/** Opening arguments of the help dialog. `id` is a row of the design tables; `text` replaces the row's text. */
export type HelpArgs = readonly [id: number, text?: Markup | null, title?: string, isPreLogin?: boolean];

const MAX_TEXT_HEIGHT = 535;
const BETWEEN = 20;

/** Shows a help text or, if `isPreLogin` is true, a document that players can read before the login. */
export class CommonHelpDialog extends view(CommonHelpDialogUI)<HelpArgs> {
  protected override updateUI(): void {
    const { panel, boxText, lbTitle } = this.ui;
    const [id, text, title, isPreLogin] = this.args;
    const row = isPreLogin ? PreDescRefMgr.it.getPreDescRefById(id) : SystemDescRefMgr.it.getSystemDescRefById(id);
    const source = text?.source || row?.desc;
    panel.destroyChildren();
    boxText.visible = source !== undefined;
    if (source === undefined) return;
    lbTitle.text = title || Language.help;
    let y = 0;
    for (const paragraph of source.split('<br><br>')) {
      const item = panel.addChild(new CommonHelpItem()).pos(0, y);
      item.setData(Markup.ours(paragraph));
      y += item.height + BETWEEN;
    }
    panel.height = Math.min(MAX_TEXT_HEIGHT, y - BETWEEN);
    boxText.height = panel.height + 2 * panel.y;
  }
}
