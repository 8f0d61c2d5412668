import { view } from '#framework/view/view';
import { TalentStarAddDialogUI } from '#ui/talent/TalentStarAddDialog';
import * as strength from '../StrengthRules';
import { TalentProxy } from '../TalentProxy';
import { TalentStarRefMgr } from '../TalentRefs';
import { TalentUtil } from '../TalentUtil';
import { starGains } from './starGains';

const STEPS_PER_STAR = 5;

/** Shows the total attribute bonuses of a partner's stars. */
export class TalentStarAddDialog extends view(TalentStarAddDialogUI)<number> {
  protected override updateUI(): void {
    const { ui } = this;
    const talent = TalentProxy.re.getTalentInfoVO(this.args);
    if (!talent) return;
    const { star, starRefId, starRef, ref } = talent;
    const isFull = TalentStarRefMgr.it.getTalentStarRef2ById(this.args, starRefId + 1) === null;
    ui.viewInfo.show(TalentUtil.cardOf(talent));
    ui.listStar.setData(star);
    ui.boxStar.show(isFull ? STEPS_PER_STAR : (starRef?.stage ?? 0));
    ui.listDesc.array = starGains(strength.starEffects(ref.starLvId, starRefId), true);
  }
}
