import { PreDescRefMgr, SystemDescRefMgr } from '#data/ref/tables/CommonRefs';
import { BaseMediator } from '#framework/view/BaseMediator';
import { CommonHelpDialogUI } from '#ui/common/CommonHelpDialog';
import { CommonHelpItemUI } from '#ui/common/item/CommonHelpItem';

export type HelpArgs = readonly [id: number, text?: string, title?: string, isPreLogin?: boolean];

const MOST_HEIGHT = 535;
const BETWEEN = 20;

/** The rules of a feature, or a document that can be read before the login, in titled paragraphs. */
export class CommonHelpDialog extends BaseMediator<CommonHelpDialogUI, HelpArgs> {
  static override readonly NAME: string = 'CommonHelpDialog';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new CommonHelpDialogUI());
  }

  protected override onInitUI(): void {
    this.updateUI();
  }

  override onReopen(): void {
    this.updateUI();
  }

  private updateUI(): void {
    const { panel, lbTitle } = this.ui;
    const [id, text, title, isPreLogin] = this.args;
    const row = isPreLogin ? PreDescRefMgr.it.getPreDescRefById(id) : SystemDescRefMgr.it.getSystemDescRefById(id);
    const source = text || row?.desc;
    panel.destroyChildren();
    panel.visible = source !== undefined;
    if (source === undefined) return;
    if (title) lbTitle.text = title;
    let y = 0;
    for (const paragraph of source.split('<br><br>')) {
      const item = panel.addChild(new CommonHelpItemUI()).pos(0, y);
      const [heading = '', ...lines] = paragraph.split('_');
      item.htmlTitle.html = heading;
      item.htmlContent.html = lines.join('<br>');
      y += item.height + BETWEEN;
    }
    panel.height = Math.min(MOST_HEIGHT, y);
  }
}
