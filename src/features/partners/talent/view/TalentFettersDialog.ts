import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { TalentFettersDialogUI } from '#ui/talent/TalentFettersDialog';
import { bondsOf } from '../StrengthRules';
import type { TalentInfoVO } from '../TalentInfoVO';

/** Lists a partner's bonds: bonuses for owning certain partners together. */
export class TalentFettersDialog extends view(TalentFettersDialogUI, eOpenRefId.talent)<
  readonly [talent: TalentInfoVO]
> {
  protected override updateUI(): void {
    this.ui.listFetters.array = bondsOf(this.args[0].ref);
  }
}
