import { view } from '#framework/view/view';
import { ZodiacAttributeDialogUI } from '#ui/zodiac/ZodiacAttributeDialog';

const COUNTRIES = [1, 2, 3, 4];

/** Total bonus of all stars, by country. */
export class ZodiacAttributeDialog extends view(ZodiacAttributeDialogUI) {
  protected override updateUI(): void {
    this.ui.list.array = COUNTRIES;
  }
}
