import { ItemUtils } from '#data/item/ItemUtils';
import { EInvestSelectTeamType } from '#framework/enums/investment';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction, confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdInvestTeamVO } from '#protocol/net';
import { InvestMyTeamListUI } from '#ui/invest/InvestMyTeamList';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';

type Entry = CmdInvestTeamVO | null;

declare module '#framework/facade/EventMap' {
  interface EventMap {
    InvestSelectTeam: CmdInvestTeamVO;
  }
}

/** Lists the player's teams, either to edit them or to choose one for a map point. */
export class InvestMyTeamList extends view(InvestMyTeamListUI)<
  readonly [mode: EInvestSelectTeamType, target?: number | undefined]
> {
  /** Id of the selected team, to select it again after the list has been refreshed. */
  private chosen: number | null = null;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.InvestBreakupTeam, CmdCode.InvestSaveTeam], this.updateUI),
      ...onAny([CmdCode.InvestBuyAtkCount, NotifyName.InvestAtkCountRecoveryFinish], this.updateUI),
      // Another player may have defeated one of the teams, so refresh the list.
      [CmdCode.InvestPointBc]: this.updateUI,
    };
  }

  protected override onInitUI(): void {
    const { btnBuy, btnDissolution, btnSelect, list } = this.ui;
    const isFormation = this.args[0] === EInvestSelectTeamType.Formation;
    btnDissolution.visible = isFormation;
    btnSelect.visible = !isFormation;
    list.selectEnable = true;
    list.selectHandler = (index: number) => {
      if (index < 0) return;
      const team = this.selected;
      this.chosen = team ? longToNumber(team.id) : (InvestProxy.re.getInvestInfoVO?.getFirstTeamId() ?? null);
    };
    btnBuy.clickHandler = () => void this.buy();
    btnDissolution.clickHandler = () => void this.dissolve();
    btnSelect.clickHandler = () => this.pick();
  }

  private get selected(): Entry | undefined {
    const { list } = this.ui;
    return list.selectedIndex < 0 ? undefined : (list.getItem(list.selectedIndex) as Entry);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const info = InvestProxy.re.getInvestInfoVO;
    if (!info) return;
    const { teamCount } = InvestRefMgr.it.getConfig();
    const { chosen } = this;
    const teams = this.availableTeams(info.getShowTeamList());
    ui.lblTeam.text = `${info.getTeamCount()}/${teamCount}`;
    ui.lblDesc.text = this.args[0] === EInvestSelectTeamType.Please ? Language.m188 : Language.m189;
    ui.list.selectedIndex = -1;
    ui.list.array = teams;
    ui.list.selectedIndex = chosen === null ? -1 : teams.findIndex((team) => team && longToNumber(team.id) === chosen);
    this.showPurchase();
  }

  /** Teams to list: all for editing; for a map point, first idle teams, then teams in its town, then empty slots. */
  private availableTeams(all: Entry[]): Entry[] {
    const [mode, target = 0] = this.args;
    if (mode === EInvestSelectTeamType.Formation) return all;
    const pointOf = (team: Entry): number => (team && InvestProxy.re.getPointInfoVOById(team.id)?.refId) || 0;
    const rank = (team: Entry): number => (!team ? 2 : pointOf(team) ? 1 : 0);
    const numberOf = (team: Entry): number => (team ? InvestUtils.getTeamIndex(team.id) : 0);
    return all
      .filter((team) => !pointOf(team) || InvestUtils.getPointIsCity(pointOf(team), target))
      .sort((a, b) => rank(a) - rank(b) || numberOf(a) - numberOf(b));
  }

  // Purchases of extra attacks. `purchase` is the next one, or undefined if the daily limit is reached.

  private get purchase() {
    return InvestRefMgr.it.getAtkBuyCountRef((InvestProxy.re.getInvestInfoVO?.atkBuyCount ?? 0) + 1);
  }

  private showPurchase(): void {
    const { boxCost, btnBuy } = this.ui;
    const next = this.purchase;
    const { recCount = 0 } = next ?? InvestRefMgr.it.getAtkBuyCountRef(1) ?? {};
    boxCost.visible = next !== undefined;
    btnBuy.gray = next === undefined;
    btnBuy.label = StringUtil.format(Language.m200, recCount);
    if (next) boxCost.show(ItemUtils.design2itemList(next.cost)[0] ?? null);
  }

  private async buy(): Promise<void> {
    const next = this.purchase;
    const { atkCount } = InvestRefMgr.it.getConfig();
    const partners = InvestProxy.re.getInvestInfoVO?.getShowTalentList() ?? [];
    if (!next) UIHelper.showTips(Language.m135);
    // All partners have their full number of attacks left, so buying more would have no effect.
    else if (partners.every((one) => one.atkCount >= atkCount)) UIHelper.showTips(Language.warRested);
    else if (await confirmCost(ItemUtils.design2itemList(next.cost), StringUtil.format(Language.m136, next.recCount))) {
      await submit(this.ui.btnBuy, InvestProxy.re.sendInvestBuyAtkCount);
    }
  }

  private async dissolve(): Promise<void> {
    const team = this.selected;
    if (team === undefined) UIHelper.showTips(Language.m133);
    if (!team?.talents.length) return;
    if (!(await confirmAction(StringUtil.format(Language.m134, InvestUtils.getTeamIndex(team.id))))) return;
    await submit(this.ui.btnDissolution, () => InvestProxy.re.sendInvestBreakupTeam(team.id));
  }

  private pick(): void {
    const team = this.selected;
    const reason = this.refusal(team);
    if (reason) {
      UIHelper.showTips(reason);
      return;
    }
    AppFacade.it.tell(NotifyName.InvestSelectTeam, team!);
    this.destroy();
  }

  /** Reason why the selected team can't be sent to a map point; empty if it can. */
  private refusal(team: Entry | undefined): string {
    const { teamLimit } = InvestRefMgr.it.getConfig();
    if (team === undefined) return Language.m133;
    if (team === null) return Language.m198;
    if (team.talents.length < teamLimit) return StringUtil.format(Language.m143, teamLimit);
    const info = InvestProxy.re.getInvestInfoVO;
    const isTired = team.talents.some(({ talentId }) => !((info?.getTalentVO(talentId)?.atkCount ?? 0) > 0));
    return isTired ? Language.m144 : '';
  }
}
