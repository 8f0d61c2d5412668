import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { InvestRepelOccupyUI } from '#ui/invest/InvestRepelOccupy';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';
import { checkMoney } from './checkMoney';
import { teamMoney, toPartnerIds } from './members';
import { offerBattle } from './offerBattle';

/** Dialog after a won battle. Asks whether the winning team should occupy the map point. */
export class InvestRepelOccupy extends view(InvestRepelOccupyUI)<
  readonly [pointId: number, rival: string, teamId: number]
> {
  protected override listens(): EventHandlers {
    return { [CmdCode.InvestPointBc]: this.onPointsChanged };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [pointId, rival, teamId] = this.args;
    const members = InvestProxy.re.getInvestInfoVO?.getTeamInfo(teamId)?.talents ?? [];
    ui.head.show(pointId);
    ui.lblDesc.text = StringUtil.format(Language.m150, rival);
    ui.list.array = members;
    ui.lblOperate.text = MathUtil.brief(InvestUtils.getOperate(members));
    ui.boxProg.offer(pointId, toPartnerIds(members));
    ui.btnNew.clickHandler = () => {
      this.destroy();
      ViewMgr.it.push('InvestOccupy', InvestRefMgr.it.getPointRef(pointId)!);
    };
    ui.btnOccupy.clickHandler = () => void this.occupy();
    this.onPointsChanged();
  }

  /** Updates the team's current map point and money. Closes the dialog if another player has taken the won point. */
  private onPointsChanged(): void {
    const { boxProg, lblName } = this.ui;
    const [pointId, , teamId] = this.args;
    lblName.text = InvestProxy.re.getPointInfoVOById(teamId)?.getCityPointName() ?? Language.m131;
    boxProg.count(teamMoney(teamId));
    if (offerBattle(pointId)) this.destroy();
  }

  private async occupy(): Promise<void> {
    const [pointId, , teamId] = this.args;
    const { btnOccupy, boxProg } = this.ui;
    if (!checkMoney(boxProg.amount)) return;
    await submit(btnOccupy, async () => {
      await InvestProxy.re.sendInvestOccupy(pointId, teamId, boxProg.amount);
      this.destroy();
    });
  }
}
