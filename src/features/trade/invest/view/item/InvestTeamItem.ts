import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import type { CmdInvestTeamVO } from '#protocol/net';
import { InvestTeamItemUI } from '#ui/invest/item/InvestTeamItem';
import { InvestProxy } from '../../InvestProxy';
import { InvestUtils } from '../../InvestUtils';
import { fillTeamSlots, toPartnerIds } from '../members';

/** Team of the player in the guild war, or an empty slot in which the player can form a new team. */
export class InvestTeamItem extends InvestTeamItemUI {
  set selected(on: boolean) {
    this.setSelected(on);
  }
  setSelected(on: boolean): void {
    this.imgSelect.skin = `ui/kit/${on ? 'cardOn' : 'row'}.png`;
  }

  set dataSource(team: CmdInvestTeamVO | null) {
    this.show(team);
  }

  show(team: CmdInvestTeamVO | null): void {
    const { re } = InvestProxy;
    const members = team?.talents ?? [];
    const point = team && re.getPointInfoVOById(team.id);
    const hasMembers = members.length > 0;
    const id = team?.id ?? re.getInvestInfoVO?.getFirstTeamId() ?? 0;
    this.lblName.text = StringUtil.format(Language.m132, InvestUtils.getTeamIndex(id));
    this.boxHave.visible = hasMembers;
    this.boxNone.visible = !hasMembers;
    if (!hasMembers) this.lblCity.text = Language.p623;
    else if (point) {
      this.lblCity.text = point.getCityPointName();
      this.lblDesc.text = Language.m194;
      this.lblNum.text = MathUtil.brief(point.coin);
      this.lblOperate.text = MathUtil.brief(point.getOperate());
    } else {
      this.lblCity.text = Language.m131;
      this.lblDesc.text = Language.m193;
      this.lblNum.text = MathUtil.brief(InvestUtils.teamMaxCarryNum(toPartnerIds(members)));
      this.lblOperate.text = MathUtil.brief(re.getInvestInfoVO?.getOperateByIds(toPartnerIds(members)) ?? 0);
    }
    this.list.array = fillTeamSlots(members);
    this.btnAdjust.clickHandler = () => this.adjust(this.btnAdjust, team, !!point);
  }

  private adjust(tapped: Node, team: CmdInvestTeamVO | null, isAway: boolean): void {
    if (isAway) UIHelper.showTips(Language.m197);
    else pushView(tapped, 'InvestSelectTalent', team);
  }
}
