import { view } from '#framework/view/view';
import { ZodiacAttributeDialogUI } from '#ui/zodiac/ZodiacAttributeDialog';

const COUNTRIES = [1, 2, 3, 4];

/** What all stars together give the partners, country by country. */
export class ZodiacAttributeDialog extends view(ZodiacAttributeDialogUI) {
  protected override updateUI(): void {
    this.ui.list.array = COUNTRIES;
  }
}
