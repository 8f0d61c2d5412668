import { view } from '#framework/view/view';
import { TalentBookAllProDialogUI } from '#ui/talent/book/TalentBookAllProDialog';
import { TalentBookMgr } from '../../TalentBookMgr';
import { bookGains } from './bookGains';

/** Shows the total attribute bonuses that the partner book gives to all partners. */
export class TalentBookAllProDialog extends view(TalentBookAllProDialogUI) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    this.ui.listPro.array = bookGains(TalentBookMgr.ins());
  }
}
