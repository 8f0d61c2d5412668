import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { bindTeamPage } from '#kit/view/bindTeamPage';
import { StallDispatchDialogUI } from '#ui/stall/StallDispatchDialog';
import { StallProxy } from '../StallProxy';
import { STALL_TEAM_SIZE } from '../StallRules';

type Save = (team: readonly number[]) => void;

/** Dialog to select the partners of a team for a stall. Lists the strongest first, and busy partners last. */
export class StallDispatchDialog extends view(StallDispatchDialogUI, eOpenRefId.stall)<
  readonly [team: readonly number[], save: Save]
> {
  override isQuestion = true;

  protected override updateUI(): void {
    const [chosen, save] = this.args;
    const busy = StallProxy.re.getDispatchTalentRefId();
    const partners = TalentProxy.re.talentInfoVOs
      .map((talent) => ({
        ...TalentUtil.cardOf(talent),
        power: talent.power,
        isAway: busy.includes(talent.talentRefId),
      }))
      .sort((a, b) => Number(a.isAway) - Number(b.isAway) || b.power - a.power);
    bindTeamPage(this.ui, {
      partners,
      chosen: chosen.filter((id) => id > 0),
      size: STALL_TEAM_SIZE,
      allows: ({ isAway }) => {
        if (isAway) UIHelper.showTips(Language.w264);
        return !isAway;
      },
      save: async (places) => {
        save(places);
        this.destroy();
      },
    });
  }
}
