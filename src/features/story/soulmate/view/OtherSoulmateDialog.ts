import { view } from '#framework/view/view';
import type { CmdSoulmateVO } from '#protocol/net';
import { SoulmatePlayerMainDialogUI } from '#ui/soulmate/SoulmatePlayerMainDialog';
import { infoOf } from '../SoulmateProxy';
import { showNearness, showSoulmate } from './showSoulmate';

/** Whom somebody else asked to her home. */
export class OtherSoulmateDialog extends view(SoulmatePlayerMainDialogUI)<readonly [soulmate: CmdSoulmateVO]> {
  static override readonly NAME: string = 'OtherSoulmateDialog';

  protected override updateUI(): void {
    const info = infoOf(this.args[0]);
    showSoulmate(this.ui, info.soulmateRefId, info.clothingRefId);
    showNearness(this.ui, info);
  }
}
