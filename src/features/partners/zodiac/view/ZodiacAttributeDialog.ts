import { view } from '#framework/view/view';
import { ZodiacAttributeDialogUI } from '#ui/zodiac/ZodiacAttributeDialog';

const COUNTRIES = [1, 2, 3, 4];

/** Shows the total bonus of all stars for each country. */
export class ZodiacAttributeDialog extends view(ZodiacAttributeDialogUI) {
  protected override updateUI(): void {
    this.ui.list.array = COUNTRIES;
  }
}
