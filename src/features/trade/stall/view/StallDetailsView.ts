import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import type { PointerEvent } from '#engine/Stage';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { FightProxy } from '#features/story/battle/FightProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdStallInfo } from '#protocol/net';
import { StallDetailsViewUI } from '#ui/stall/StallDetailsView';
import { KFStallProxy } from '../KFStallProxy';
import { StallProxy } from '../StallProxy';
import { type StallRef, StallRefMgr } from '../StallRefs';
import { baseIncome, incomePerMinute, lootAmount } from '../StallRules';
import { earnedShare } from './item/StallProgressItem';
import {
  AttackTeamPicker,
  bindStallShare,
  EXTEND_BY_DIAMONDS,
  isHeldByGuildMate,
  maxExtensions,
  powerLabel,
  showExtensions,
} from './stallDialog';

const isOwn = (info: CmdStallInfo | null): boolean => info?.playerId === GlobalData.player.playerId;

/** Details of a stall on a street. The player can attack the stall here, or manage the team that holds it. */
export class StallDetailsView extends view(StallDetailsViewUI, eOpenRefId.stall)<readonly [stallId: number]> {
  private info: CmdStallInfo | null = null;
  private hasMateCome = false;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.StallInfo]: ({ info }) => {
        if (info?.stallRefId === this.stallId) this.draw(info);
      },
      // Reload the stall: another player may hold it now.
      [CmdCode.StallStreetUpdateBc]: ({ infos }) => {
        const news = infos.find(({ stallRefId }) => stallRefId === this.stallId);
        if (news && news.playerId !== this.info?.playerId) this.hasMateCome = isHeldByGuildMate(news);
        this.ask();
      },
      // Reload the stall after a reconnect: the client may have missed broadcasts.
      [NotifyName.SOCKET_RECONNECT_SUC]: this.ask,
      [CmdCode.StallDelayBuy]: () => {
        UIHelper.showTips(Language.y146);
        this.ask();
      },
    };
  }

  private get stallId(): number {
    return this.args[0];
  }
  private get row(): StallRef {
    return StallRefMgr.it.getStallRefById(this.stallId)!;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    new AttackTeamPicker(
      ui,
      (team) => this.attack(team),
      'stallPowerConsume',
      () => this.hasMateCome,
    );
    ui.btnFinish.clickHandler = () => this.finish();
    ui.btnDiamondDelay.clickHandler = (tap) => this.extend(tap);
    ui.imgPlayerDesc.clickHandler = () => FriendUtil.showPlayerDetailView(this.info!.playerId);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { stallPageName, stallLevel } = this.row;
    ui.lbTitle.text = `${stallPageName}-${StringUtil.format(Language.y131, stallLevel)}`;
    for (const part of [ui.boxBattle, ui.boxMyBattle, ui.boxEarned, ui.imgPlayerDesc]) part.visible = false;
    this.hasMateCome = false;
    bindStallShare(ui, this.stallId);
    this.ask();
  }

  private ask(): void {
    void StallProxy.re.sendCmdStallInfoReqMsg(this.stallId);
  }

  private draw(info: CmdStallInfo): void {
    const { ui, row } = this;
    const isHeld = info.playerId > 0;
    const isHers = isOwn(info);
    const [coin] = ItemUtils.design2itemList(row.reward);
    if (isOwn(this.info) && !isHers) this.reportEnd();
    this.info = info;
    stopCountdown(ui);
    ui.lbLevel.text = StringUtil.format(Language.p37, row.stallLevel).trim();
    ui.imgReward1.skin = coin?.getItemIcon() ?? '';
    ui.imgReward2.skin = coin?.getItemIcon() ?? '';
    ui.boxBattle.visible = !isHers;
    ui.boxMyBattle.visible = isHers;
    ui.boxEarned.visible = isHeld;
    ui.lbDesc.visible = isHeld;
    ui.lbGuild.visible = isHeld;
    ui.imgPlayerDesc.visible = isHeld && !isHers;
    if (isHeld) this.showHolder(info, isHers);
    else this.showGuards();
  }

  /**
   * Called when the player no longer holds the stall. Closes the confirmation dialog for leaving early, and shows the
   * team's report.
   */
  private reportEnd(): void {
    ViewMgr.it.closeQuestion(this);
    void KFStallProxy.re.sendKFStallTips();
  }

  private showGuards(): void {
    const { ui, row } = this;
    const guards = FightProxy.re.getEnemyList(row.groupId);
    ui.imgStall.show({ row, people: guards.map(({ talentId }) => talentId) });
    ui.lbPlayerName.text = guards[0]?.title ?? '';
    ui.lbARPM.text = `${baseIncome(row)}/${Language.p150}`;
    ui.lbEnemyPower.text = powerLabel(Language.p411, FightUtil.getEnemyPower(row.groupId));
    ui.listEnemy.array = guards.map(({ talentId }) => ({ id: talentId }));
  }

  private showHolder(info: CmdStallInfo, isHers: boolean): void {
    const { ui, row } = this;
    const partners = isHers ? info.talentRefId : info.talents.map(({ talentRefId }) => talentRefId);
    const perMinute = incomePerMinute(baseIncome(row), info.addition);
    const team = StallProxy.re.teamOn(this.stallId);
    ui.imgStall.show({ row, people: partners, jar: isHers && team ? earnedShare(team) : undefined });
    ui.lbPlayerName.text = info.playerName;
    ui.lbGuild.text = info.GuildName || Language.p176;
    ui.lbARPM.text = `${perMinute}/${Language.p150}`;
    ui.lbDesc.text = isHers ? Language.y144 : Language.y145;
    const power = longToNumber(info.power);
    if (isHers) {
      ui.lbPower.text = powerLabel(Language.p715, power);
      ui.listMyTalent.array = partners.map((id) => ({ id }));
      showExtensions(ui, team);
    } else {
      ui.lbEnemyPower.text = powerLabel(Language.p411, power);
      ui.listEnemy.array = info.talents.map(({ talentRefId: id, order }) => ({ id, order }));
    }
    const showEarned = (left: number): void => {
      const all = StallProxy.re.getCurRewardCount(info, perMinute);
      ui.lbTime.text = TimerUtils.leftTime(left);
      ui.lbReward.text = MathUtil.brief(isHers ? all : lootAmount(all, getConstantRefNumber('successLootPercent')));
    };
    countdown(ui, longToNumber(info.endTime), showEarned, () => this.ask());
  }

  private async attack(team: readonly number[]): Promise<void> {
    if (isOwn(this.info)) {
      UIHelper.showTips(Language.p719);
      return;
    }
    await StallProxy.re.sendCmdStallBattleReqMsg(this.stallId, team);
    this.destroy();
  }

  private finish(): void {
    const { btnFinish } = this.ui;
    const left = TimerUtils.leftTime(Math.max(0, longToNumber(this.info?.endTime) - TimerUtils.serverTime));
    UIHelper.showConfirmView(StringUtil.format(Language.y141, left), async () => {
      if (await submit(btnFinish, () => StallProxy.re.sendCmdStallRewardReqMsg(this.stallId, true))) this.destroy();
    });
  }

  private extend(tap: PointerEvent): void {
    const team = StallProxy.re.teamOn(this.stallId);
    if (!team) return;
    const price = ItemUtils.design2itemList(getConstantRefValue('stallOvertime1Consume'));
    if (team.diamondDelayCount >= maxExtensions()) UIHelper.showTips(Language.p728);
    else if (ItemUtils.checkAndShowConsumeEnoughWithLog(price, tap))
      void submit(this.ui.btnDiamondDelay, () =>
        StallProxy.re.sendCmdStallDelayBuyReqMsg(EXTEND_BY_DIAMONDS, team.teamRefId),
      );
  }
}
