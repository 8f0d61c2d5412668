import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { Member } from '#kit/view/bindTeamPage';
import { InvestSelectTalentItemUI } from '#ui/invest/item/InvestSelectTalentItem';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { showAttacks } from './InvestTeamItemCell';

/** Partner to choose for a team, with the partner's current town, team and remaining attacks. */
export class InvestSelectTalentItem extends InvestSelectTalentItemUI {
  set dataSource(member: Member | null) {
    this.visible = !!member;
    const talent = member ? InvestProxy.re.getInvestInfoVO?.getTalentVO(member.talentId) : undefined;
    if (!member || !talent) return;
    const { pointId, teamId } = talent;
    this.card.show(member);
    const city = InvestRefMgr.it.getCityRef(InvestRefMgr.it.getPointCityId(pointId));
    const team = teamId ? StringUtil.format(Language.m132, InvestUtils.getTeamIndex(teamId)) : '';
    showAttacks(this, talent, (text) => {
      this.lbltime.text = [city?.name, team, text].filter(Boolean).join(' ');
    });
  }
}
