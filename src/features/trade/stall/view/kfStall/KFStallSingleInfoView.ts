import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KFStallSingleInfoViewUI } from '#ui/stall/kfStall/KFStallSingleInfoView';
import { StallPlacesDialog } from './StallPlacesDialog';

/** Night market stall with a single place. Shows the holder's outfit. */
export class KFStallSingleInfoView extends view(KFStallSingleInfoViewUI, eOpenRefId.kfStall, StallPlacesDialog) {
  protected override updateUI(): void {
    super.updateUI();
    const { boxHolder, boxFemale } = this.ui;
    const [holder] = this.args.stallVo.teamInfos;
    boxHolder.visible = holder !== undefined;
    if (holder) void boxFemale.wear(holder.clothingRefIds);
  }
}
