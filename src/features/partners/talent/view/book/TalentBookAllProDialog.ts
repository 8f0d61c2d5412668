import { view } from '#framework/view/view';
import { TalentBookAllProDialogUI } from '#ui/talent/book/TalentBookAllProDialog';
import { TalentBookMgr } from '../../TalentBookMgr';
import { bookGains } from './bookGains';

/** Total bonuses of the partner book to every partner. */
export class TalentBookAllProDialog extends view(TalentBookAllProDialogUI) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    this.ui.listPro.array = bookGains(TalentBookMgr.ins());
  }
}
