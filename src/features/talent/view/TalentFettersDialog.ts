import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { TalentFettersDialogUI } from '#ui/talent/TalentFettersDialog';
import type { TalentInfoVO } from '../TalentInfoVO';

/** A partner's bonds with others. */
export class TalentFettersDialog extends view(TalentFettersDialogUI, eOpenRefId.talent)<
  readonly [talent: TalentInfoVO]
> {
  protected override updateUI(): void {
    const bonds = this.args[0].ref.fettersList.split(',').filter(Boolean).map(Number);
    this.ui.listFetters.array = bonds;
    this.ui.boxNone.visible = bonds.length === 0;
  }
}
