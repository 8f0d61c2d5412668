import { getConstantRefNumber } from '#data/ref/constants';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import type { CmdKFStallTalent } from '#protocol/net';
import { KFStallChallengeViewUI } from '#ui/stall/kfStall/KFStallChallengeView';
import { nameWithServerTag } from '../../KFStallMgr';
import type { KFStallPointVO } from '../../KFStallPointVO';
import { KFStallProxy } from '../../KFStallProxy';
import type { StallPlace } from '../../KFStallVO';
import { KFStallType, lootAmount } from '../../StallRules';
import type { TeamSlot } from '../kfItem/KFStallTalentItem';
import { canTakePlace, isFreeGuildPlace, vacantPlaceLabel } from '../kfItem/showPlace';
import { AttackTeamPicker, bindStallShare, powerLabel } from '../stallDialog';

/** Converts a partner from the server's format to the data of a `KFStallTalentItem`. */
export function toTeamSlot({ talentRefId: id, order, hp, maxHp }: CmdKFStallTalent): TeamSlot {
  const most = longToNumber(maxHp);
  return { id, order, health: most > 0 ? longToNumber(hp) / most : 0 };
}

/** View in which the player selects a team to attack a night market stall, or to join guild members there. */
export class KFStallChallengeView extends view(KFStallChallengeViewUI, eOpenRefId.kfStall)<StallPlace> {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.KfStallUpdateBc, CmdCode.KfStallInfo], this.onStallChange),
      // Close the view when the player leaves the guild: only members of a guild may attack a guild's stall.
      [CmdCode.GuildExit]: () => this.args.stallVo.type === KFStallType.guild && this.destroy(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { stallVo, stallPointVO } = this.args;
    ui.lbTitle.text = stallVo.ref.name;
    ui.imgStall.showNight(stallVo.ref.icon);
    ui.boxMyBattle.visible = false;
    const hasMateCome = (): boolean => this.point.isMyGuild && this.point.playerId !== stallPointVO.playerId;
    new AttackTeamPicker(ui, (team) => this.attack(team), 'kfStallPowerConsume', hasMateCome);
    bindStallShare(ui, stallVo.refId);
    ui.imgPlayerDesc.clickHandler = () => FriendUtil.showPlayerDetail(stallPointVO.playerId, stallPointVO.serverId);
    // Refresh the defenders' income and health, which have changed since the market was loaded.
    void KFStallProxy.re.sendKFStallInfo();
  }

  /**
   * Called when stalls change. Closes the view if the place can't be attacked any more, for example because a guild
   * member took it.
   */
  private onStallChange(): void {
    const { stallVo } = this.args;
    const { isMyGuild, isMyStall, playerName } = this.point;
    if (canTakePlace({ ...this.args, stallPointVO: this.point })) {
      this.updateUI();
      return;
    }
    if (isMyGuild && !isMyStall)
      UIHelper.showTips(StringUtil.format(Language.warMateCame, stallVo.ref.name, playerName));
    this.destroy();
  }

  /** Current state of the place. The state in `args` is as old as the view and may be outdated. */
  private get point(): KFStallPointVO {
    const { stallVo, stallPointVO } = this.args;
    return stallVo.getInfo(stallPointVO.index) ?? stallPointVO;
  }

  protected override updateUI(): void {
    const { ui, point } = this;
    const { stallVo, rank } = this.args;
    const isHeld = point.playerId > 0;
    const [gathered] = point.reward;
    const place = { ...this.args, stallPointVO: point };
    const isOpen = isFreeGuildPlace(place);
    ui.lbPlayerName.text = isHeld ? nameWithServerTag(point) : vacantPlaceLabel(place);
    ui.lbGuild.text = point.guildName;
    ui.lbLevel.text = '';
    ui.imgPlayerDesc.visible = isHeld;
    ui.imgReward1.skin = stallVo.incomeIcon;
    ui.imgReward2.skin = stallVo.incomeIcon;
    ui.lbARPM.text = `${stallVo.getRankIncome(rank)}/${Language.p150}`;
    ui.boxEarned.visible = gathered !== undefined;
    ui.lbDesc.text = gathered ? Language.y145 : '';
    ui.lbReward.text = MathUtil.brief(
      lootAmount(longToNumber(gathered?.count), getConstantRefNumber('kfSuccessLootPercent')),
    );
    ui.lbEnemyPower.text = isOpen ? Language.nobodyToBeat : powerLabel(Language.p411, point.getPower());
    ui.listEnemy.visible = !isOpen;
    ui.listEnemy.array = point.talents.map(toTeamSlot);
    if (isOpen) ui.btnStart.label = Language.joinMates;
    stopCountdown(ui);
    ui.lbTime.text = '';
    if (isHeld)
      countdown(ui, point.endTime, (left) => {
        ui.lbTime.text = left > 0 ? TimerUtils.leftTime(left, 'hh:mm:ss') : '';
      });
  }

  private async attack(team: readonly number[]): Promise<void> {
    await KFStallProxy.re.sendKFStallBattle(this.args.stallVo.refId, this.point.index, team);
    this.destroy();
  }
}
