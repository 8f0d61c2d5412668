import { showSoulmate } from '#features/story/soulmate/view/showSoulmate';
import { view } from '#framework/view/view';
import { SoulmatePlayerMainDialogUI } from '#ui/soulmate/SoulmatePlayerMainDialog';

/** Preview of a soulmate (male companion) in an outfit. */
export class SoulmateDressTetryonDialog extends view(SoulmatePlayerMainDialogUI)<
  readonly [soulmate: number, clothing: number]
> {
  static override readonly NAME: string = 'SoulmateDressTetryonDialog';

  protected override updateUI(): void {
    showSoulmate(this.ui, ...this.args);
  }
}
