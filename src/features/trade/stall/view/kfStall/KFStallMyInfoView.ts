import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { KFStallMyInfoViewUI } from '#ui/stall/kfStall/KFStallMyInfoView';
import { KFStallProxy } from '../../KFStallProxy';
import { StallProxy } from '../../StallProxy';
import { bindStallShare, EXTEND_BY_DIAMONDS, powerLabel, showExtensions } from '../stallDialog';
import { toTeamSlot } from './KFStallChallengeView';
import type { NightStallArgs } from './StallPlacesDialog';

/** Night market stall that the player holds, with buttons to extend the team's time or to end it early. */
export class KFStallMyInfoView extends view(KFStallMyInfoViewUI, eOpenRefId.kfStall)<NightStallArgs> {
  protected override listens(): EventHandlers {
    const { KfStallInfo, KfStallUpdateBc, StallBattleInfo, KfStallDelayBuy, KfStallReward } = CmdCode;
    return {
      ...onAny([KfStallInfo, KfStallUpdateBc], this.onStallChange),
      [StallBattleInfo]: this.updateUI,
      [KfStallDelayBuy]: () => {
        this.updateUI();
        void StallProxy.re.askForTeams();
      },
      [KfStallReward]: () => this.destroy(),
    };
  }

  /**
   * Called when stalls change. If the player no longer holds the stall, closes the view and shows the team's report.
   */
  private onStallChange(): void {
    if (this.args.stallVo.hasMyTeam) {
      this.updateUI();
      return;
    }
    void KFStallProxy.re.sendKFStallTips();
    this.destroy();
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { stallVo } = this.args;
    ui.lbTitle.text = stallVo.ref.name;
    ui.imgStall.showNight(stallVo.ref.icon);
    ui.boxBattle.visible = false;
    ui.imgPlayerDesc.visible = false;
    ui.lbLevel.visible = false;
    ui.lbDesc.text = Language.y144;
    bindStallShare(ui, stallVo.refId);
    ui.btnFinish.clickHandler = () => {
      const words = StringUtil.format(Language.y141, ui.lbTime.text);
      UIHelper.showConfirmView(
        words,
        () => void submit(ui.btnFinish, () => KFStallProxy.re.sendKFStallReward(stallVo.refId)),
      );
    };
    ui.btnDiamondDelay.clickHandler = () => {
      const team = StallProxy.re.teamOn(stallVo.refId);
      if (team)
        void submit(ui.btnDiamondDelay, () => KFStallProxy.re.sendKFStallDelayBuy(EXTEND_BY_DIAMONDS, team.teamRefId));
    };
    if (StallProxy.re.teams.length === 0) void StallProxy.re.askForTeams();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { stallVo } = this.args;
    const { myInfo } = stallVo;
    showExtensions(ui, StallProxy.re.teamOn(stallVo.refId));
    // The player no longer holds the stall.
    if (!myInfo) {
      stopCountdown(ui);
      ui.lbTime.text = '';
      ui.lbReward.text = '0';
      return;
    }
    const perMinute = stallVo.getRankIncome(myInfo.rank);
    ui.lbPlayerName.text = myInfo.playerName;
    ui.lbGuild.text = myInfo.guildName;
    ui.imgReward1.skin = stallVo.incomeIcon;
    ui.imgReward2.skin = stallVo.incomeIcon;
    ui.lbARPM.text = `${perMinute}/${Language.p150}`;
    ui.lbPower.text = powerLabel(Language.p411, myInfo.power);
    ui.listMyTalent.array = myInfo.talents.map(toTeamSlot);
    countdown(ui, myInfo.endTime, (left) => {
      ui.lbTime.text = left > 0 ? TimerUtils.leftTime(left, 'hh:mm:ss') : '';
      ui.lbReward.text = MathUtil.brief(Math.floor(perMinute * myInfo.totalMin));
    });
  }
}
