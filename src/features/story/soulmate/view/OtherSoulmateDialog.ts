import { view } from '#framework/view/view';
import type { CmdSoulmateVO } from '#protocol/net';
import { SoulmatePlayerMainDialogUI } from '#ui/soulmate/SoulmatePlayerMainDialog';
import { toSoulmateInfo } from '../SoulmateProxy';
import { showIntimacy, showSoulmate } from './showSoulmate';

/** Shows the soulmate that another player has invited home. */
export class OtherSoulmateDialog extends view(SoulmatePlayerMainDialogUI)<readonly [soulmate: CmdSoulmateVO]> {
  static override readonly NAME: string = 'OtherSoulmateDialog';

  protected override updateUI(): void {
    const info = toSoulmateInfo(this.args[0]);
    showSoulmate(this.ui, info.soulmateRefId, info.clothingRefId);
    showIntimacy(this.ui, info);
  }
}
