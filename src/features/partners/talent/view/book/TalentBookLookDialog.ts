import { colour, qualityNameColours } from '#assets/art/tokens';
import { view } from '#framework/view/view';
import { TalentBookLookDialogUI } from '#ui/talent/book/TalentBookLookDialog';
import type { TalentBookVO } from '../../TalentBookMgr';
import { TalentStarRefMgr } from '../../TalentRefs';
import { bookGains } from './bookGains';

/** Shows a page of the partner book that has reached its highest level. */
export class TalentBookLookDialog extends view(TalentBookLookDialogUI)<readonly [page: TalentBookVO]> {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [page] = this.args;
    ui.viewHead.setData(page);
    ui.lbName.text = page.getTalentRef().name;
    ui.lbName.color = qualityNameColours[page.getOrder()] ?? colour.cream;
    ui.listPro.array = bookGains(page);
    ui.boxTips.visible = TalentStarRefMgr.it.getTalentStarRefById(page.talentRefId, page.bookLevel + 1) === null;
  }
}
