import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { SoulmateDressTetryonDialogUI } from '#ui/payPuzzle/SoulmateDressTetryonDialog';
import { SoulmateRefMgr } from '../../soulmate/SoulmateRefs';

/** A soulmate in what he would wear. */
export class SoulmateDressTetryonDialog extends view(SoulmateDressTetryonDialogUI)<
  readonly [soulmate: number, clothing: number]
> {
  protected override updateUI(): void {
    const [soulmate, clothing] = this.args;
    this.setTitle(SoulmateRefMgr.it.getSoulmateRefById(soulmate)?.name ?? '');
    this.ui.imgSoulmate.skin = PathUtil.getPaintingLargeBase(clothing);
  }
}
