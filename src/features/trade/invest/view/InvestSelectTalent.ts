import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { bindTeamPage, type Member } from '#kit/view/bindTeamPage';
import type { CmdInvestTeamVO } from '#protocol/net';
import { InvestSelectTalentUI } from '#ui/invest/InvestSelectTalent';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';
import { partnerWithLevel, toPartnerIds } from './members';

/** Dialog for choosing the partners of one of the player's teams. */
export class InvestSelectTalent extends view(InvestSelectTalentUI)<CmdInvestTeamVO | null | undefined> {
  private chosen: readonly number[] = [];

  protected override updateUI(): void {
    const { ui } = this;
    const info = InvestProxy.re.getInvestInfoVO;
    if (!info) return;
    const id = longToNumber(this.args?.id ?? info.getFirstTeamId());
    const { teamLimit: size } = InvestRefMgr.it.getConfig();
    ui.lblTeam.text = StringUtil.format(Language.m132, InvestUtils.getTeamIndex(id));
    const partners = info.getShowTalentList().flatMap(({ talentId, operate: power, pointId, teamId }): Member[] => {
      const partner = partnerWithLevel(talentId);
      return partner ? [{ ...partner, power, isAway: pointId > 0 || (teamId > 0 && teamId !== id) }] : [];
    });
    bindTeamPage(ui, {
      partners,
      size,
      chosen: toPartnerIds(this.args?.talents),
      allows: ({ talentId }) => this.canAdd(talentId, id, size),
      changed: (chosen) => {
        this.chosen = chosen;
        ui.lblNum.text = MathUtil.brief(InvestUtils.teamMaxCarryNum(chosen));
      },
      save: () => this.save(id),
    });
  }

  /** Whether a partner can join the team. Asks for confirmation if the partner would leave another team. */
  private async canAdd(talentId: number, team: number, size: number): Promise<boolean> {
    const { pointId = 0, teamId = 0 } = InvestProxy.re.getInvestInfoVO?.getTalentVO(talentId) ?? {};
    const refusal = this.chosen.length >= size ? Language.m137 : pointId > 0 ? Language.m138 : '';
    if (refusal) UIHelper.showTips(refusal);
    if (refusal || teamId === 0 || teamId === team) return !refusal;
    return confirmAction(
      StringUtil.format(Language.m139, partnerWithLevel(talentId)?.name, InvestUtils.getTeamIndex(teamId)),
    );
  }

  private async save(id: number): Promise<void> {
    if (this.chosen.length === 0) {
      UIHelper.showTips(Language.m187);
      return;
    }
    await InvestProxy.re.sendInvestSaveTeam(id, this.chosen);
    this.destroy();
  }
}
