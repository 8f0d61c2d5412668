import { view } from '#framework/view/view';
import { TalentPotentialPreviewDialogUI } from '#ui/talent/potential/TalentPotentialPreviewDialog';
import { TalentStarMapRefMgr } from '../../TalentRefs';

/** Lists the rewards for completing the star maps. */
export class TalentPotentialPreviewDialog extends view(TalentPotentialPreviewDialogUI)<readonly [talent: number]> {
  protected override updateUI(): void {
    const [talent] = this.args;
    this.ui.list.array = TalentStarMapRefMgr.it.getAllRefs().map((map) => [map, talent]);
  }
}
