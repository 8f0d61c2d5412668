import { EInvestSelectTeamType } from '#framework/enums/investment';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdInvestTeamVO } from '#protocol/net';
import { InvestOccupyUI } from '#ui/invest/InvestOccupy';
import { InvestProxy } from '../InvestProxy';
import { type InvestPointRef, InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';
import { checkMoney } from './checkMoney';
import { fillTeamSlots, partnerWithLevel, teamMoney, toPartnerIds } from './members';
import { offerBattle } from './offerBattle';

/** Dialog that sends a team with money to an unoccupied map point. */
export class InvestOccupy extends view(InvestOccupyUI)<InvestPointRef> {
  private team: CmdInvestTeamVO | null = null;

  protected override listens(): EventHandlers {
    return { [NotifyName.InvestSelectTeam]: this.choose, [CmdCode.InvestPointBc]: this.onPointsChanged };
  }

  protected override onInitUI(): void {
    const { boxNone, btnOccupy, list } = this.ui;
    const { refId } = this.args;
    this.ui.head.show(refId);
    const lookForTeam = () => pushView(list, 'InvestMyTeamList', [EInvestSelectTeamType.dispatch, refId]);
    list.tapHandler = lookForTeam;
    boxNone.clickHandler = lookForTeam;
    btnOccupy.clickHandler = () => void this.occupy();
    this.choose(null);
  }

  private choose(team: CmdInvestTeamVO | null): void {
    const { boxHave, boxNone, boxProg, lblOperate, list } = this.ui;
    const members = team?.talents ?? [];
    const hasMembers = members.length > 0;
    this.team = team;
    list.array = fillTeamSlots(toPartnerIds(members).map(partnerWithLevel));
    boxNone.visible = !hasMembers;
    boxHave.visible = hasMembers;
    boxProg.visible = hasMembers;
    if (!hasMembers) return;
    lblOperate.text = MathUtil.brief(InvestUtils.getOperate(members));
    boxProg.offer(this.args.refId, toPartnerIds(members), { had: teamMoney(team!.id), lasts: true });
  }

  private async occupy(): Promise<void> {
    const { team } = this;
    const { btnOccupy, boxProg } = this.ui;
    const { teamLimit } = InvestRefMgr.it.getConfig();
    if (!team || team.talents.length < teamLimit) UIHelper.showTips(StringUtil.format(Language.m143, teamLimit));
    else if (checkMoney(boxProg.amount)) {
      await submit(btnOccupy, async () => {
        await InvestProxy.re.sendInvestOccupy(this.args.refId, team.id, boxProg.amount);
        this.destroy();
      });
    }
  }

  /** Closes the dialog if another player has taken the map point. Otherwise, updates the chosen team's money. */
  private onPointsChanged(): void {
    if (offerBattle(this.args.refId)) this.destroy();
    else if (this.team?.talents.length) this.ui.boxProg.count(teamMoney(this.team.id));
  }
}
