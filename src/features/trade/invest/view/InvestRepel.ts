import { EInvestSelectTeamType } from '#framework/enums/investment';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdInvestTeamVO } from '#protocol/net';
import { InvestRepelUI } from '#ui/invest/InvestRepel';
import type { InvestPointInfoVO } from '../InvestPointInfoVO';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';
import { checkMoney } from './checkMoney';
import { showPointRates } from './goods';
import { fillTeamSlots, partnerWithLevel, partnerWithoutLevel, toPartnerIds } from './members';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the battle replay is closed. True if the attacker has won. */
    InvestFightEnd: boolean;
  }
}

/** Path of a partner's picture, or of the player's picture if no partner is given. */
const portrait = (talentId?: number): string =>
  talentId ? PathUtil.getPaintingLargeBase(talentId) : 'ui/kit/bust/owner.png';

/** Dialog for attacking a map point that another player holds. */
export class InvestRepel extends view(InvestRepelUI)<InvestPointInfoVO | null | undefined> {
  private team: CmdInvestTeamVO | null = null;
  /** Name of the defeated holder, for the dialog after the replay. By then, the map point has no holder any more. */
  private rival = '';

  protected override listens(): EventHandlers {
    return {
      [NotifyName.InvestSelectTeam]: this.choose,
      [NotifyName.InvestFightEnd]: (win) => this.onFightEnd(win),
      [CmdCode.InvestPointBc]: () => {
        this.showRival();
        this.showMoney();
      },
    };
  }

  protected override onInitUI(): void {
    const { btnRepel, lblName, list } = this.ui;
    const point = this.args;
    if (!point?.playerInfo) {
      this.closeWithoutRival();
      return;
    }
    const { refId } = point;
    const { type } = InvestRefMgr.it.getPointRef(refId)!;
    lblName.text = `${point.getCityPointName()}  ${InvestUtils.getPointTypeName(type)}`;
    lblName.color = InvestUtils.getPointTypeColor(type);
    showPointRates(this.ui, refId);
    list.tapHandler = () => pushView(list, 'InvestMyTeamList', [EInvestSelectTeamType.Please, refId]);
    this.ui.mine.clickHandler = () => pushView(list, 'InvestMyTeamList', [EInvestSelectTeamType.Please, refId]);
    btnRepel.clickHandler = () => void this.repel();
    this.showRival();
    this.choose(null);
  }

  /** Shows the player who holds the map point. Called again when the holder or the holder's money changes. */
  private showRival(): void {
    const { list1, lblNum1, theirs } = this.ui;
    const point = this.args;
    if (!point?.playerInfo) return;
    const { playerInfo, teamInfo, coin } = point;
    const ids = toPartnerIds(teamInfo?.talents);
    theirs.show({ name: playerInfo.playerName, picture: portrait(ids[0]), power: point.getOperate() });
    list1.array = fillTeamSlots(ids.map(partnerWithoutLevel));
    lblNum1.text = `${playerInfo.guildName} · ${Language.m194} ${MathUtil.brief(coin)}`;
  }

  private closeWithoutRival(): void {
    UIHelper.showTips(Language.m212);
    this.destroy();
  }

  private choose(team: CmdInvestTeamVO | null): void {
    const { boxProg, list, mine } = this.ui;
    const members = team?.talents ?? [];
    const ids = toPartnerIds(members);
    this.team = team;
    list.array = fillTeamSlots(ids.map(partnerWithLevel));
    const name = team ? StringUtil.format(Language.m132, InvestUtils.getTeamIndex(team.id)) : Language.m188;
    mine.show({ name, picture: portrait(ids[0]), power: InvestUtils.getOperate(members) });
    if (ids.length > 0) boxProg.offer(this.args!.refId, ids);
    this.showMoney();
  }

  /**
   * Lets the player choose how much money the team takes along. Hidden for a team that is already on a map point, since
   * this team fights with the money that it has there.
   */
  private showMoney(): void {
    const { team } = this;
    const { boxProg, lblTips } = this.ui;
    const hasMembers = !!team?.talents.length;
    const from = team && InvestProxy.re.getPointInfoVOById(team.id);
    lblTips.visible = !!from || !hasMembers;
    lblTips.text = from ? StringUtil.format(Language.m146, from.getCityPointName()) : Language.warChoose;
    boxProg.visible = hasMembers && !from;
  }

  private async repel(): Promise<void> {
    const { team, args: point } = this;
    const { btnRepel, boxProg } = this.ui;
    const { teamLimit } = InvestRefMgr.it.getConfig();
    if (!point?.playerInfo) this.closeWithoutRival();
    else if (point.isOfGuild) UIHelper.showTips(Language.m184);
    else if (!team || team.talents.length < teamLimit) UIHelper.showTips(StringUtil.format(Language.m143, teamLimit));
    else if (!boxProg.visible || checkMoney(boxProg.amount)) {
      const battle = await submit(btnRepel, () => InvestProxy.re.sendInvestRepel(point.refId, team.id, boxProg.amount));
      if (!battle) return;
      this.rival = battle.battleLog?.defInfo?.playerName ?? '';
      // Prevent a second attack before the replay opens.
      btnRepel.disabled = true;
    }
  }

  /** Called after the replay. If the player has won, offers to occupy the map point with the same team. */
  private onFightEnd(win: boolean): void {
    const { team, rival, args: point } = this;
    this.destroy();
    if (win) ViewMgr.it.push('InvestRepelOccupy', [point!.refId, rival, longToNumber(team!.id)]);
  }
}
