import { view } from '#framework/view/view';
import { TalentBookAllProDialogUI } from '#ui/talent/book/TalentBookAllProDialog';
import { TalentBookMgr } from '../../TalentBookMgr';
import { pageGains } from './pageGains';

/** Total bonuses of the partner book to every partner. */
export class TalentBookAllProDialog extends view(TalentBookAllProDialogUI) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    this.ui.listPro.array = pageGains(TalentBookMgr.ins());
  }
}
