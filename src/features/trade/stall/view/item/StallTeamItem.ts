/*
 * Fills the list entry of one team slot by looking up whether a team with the slot's id currently
 * holds a stall. If so, `showStall` writes the stall's name, level, income and time left, and a
 * tap leads to the stall. Otherwise `showIdle` invites the player to send the team out, or
 * explains how to unlock it. The setter switches the parts that belong to only one of these
 * states, and both methods replace the tap action.
 */
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { StallTeamItemUI } from '#ui/stall/item/StallTeamItem';
import { goToStall } from '../../doors';
import { KFStallMgr } from '../../KFStallMgr';
import { KFStallProxy } from '../../KFStallProxy';
import type { StallBattleInfoVO } from '../../StallBattleInfoVO';
import { StallProxy } from '../../StallProxy';
import { StallRefMgr, type StallTeamRef } from '../../StallRefs';

/** List item for a team of the player: the stall that the team holds, or whether the team is free or locked. */
export class StallTeamItem extends StallTeamItemUI {
  set dataSource(row: StallTeamRef) {
    // Ends the countdown of the team shown before. `showIdle` starts none, so an old one would
    // keep writing to `lbTime`.
    stopCountdown(this);
    const team = StallProxy.re.holding.find(({ teamRefId }) => teamRefId === row.stallTeamRefId);
    const isOpen = StallProxy.re.canTeam(row);
    for (const part of [this.imgTalentSkin, this.boxDesc]) part.visible = team !== undefined;
    for (const part of [this.imgAdd, this.lbState]) part.visible = team === undefined;
    // Marks only teams that could be sent out now: unlocked and without a stall.
    this.imgRp.visible = !team && isOpen;
    if (team) this.showStall(team);
    else this.showIdle(row, isOpen);
  }

  private showStall(team: StallBattleInfoVO): void {
    const { stallRefId, talentRefId, endTime } = team;
    const row = StallRefMgr.it.getStallRefById(stallRefId);
    const [first] = talentRefId;
    // Stalls on the streets have a row in `StallRefMgr`. For the others the name comes from
    // `KFStallMgr`, and the level below stays blank.
    this.lbName.text = row?.stallPageName ?? KFStallMgr.it.getKFStallRef(stallRefId)?.name ?? '';
    this.lbLevel.text = row ? StringUtil.format(Language.p37, row.stallLevel) : '';
    // The first partner stands for the whole team; without partners the picture is cleared.
    this.imgTalentSkin.skin = first ? PathUtil.getPaintingHeadBase(first) : '';
    this.lbReward.text = `${MathUtil.brief(StallProxy.re.getARPM(team))}/${Language.p150}`;
    countdown(this, endTime, (left) => {
      this.lbTime.text = TimerUtils.leftTime(left);
    });
    this.clickHandler = () => void goToStall(stallRefId);
  }

  private showIdle(row: StallTeamRef, isOpen: boolean): void {
    this.lbName.text = StringUtil.format(Language.stallTeam, row.stallTeamRefId);
    this.lbLevel.text = '';
    this.imgAdd.skin = `ui/kit/${isOpen ? 'add' : 'lock'}.png`;
    this.lbState.text = isOpen ? Language.y130 : Language.xf21;
    this.clickHandler = () => {
      // An unlocked team starts a search for a stall, and a locked one only shows the hint.
      if (isOpen) void submit(this, () => KFStallProxy.re.sendKFStallSearch(0));
      else UIHelper.showTips(unlockHint(row));
    };
  }
}

/**
 * Lists just the conditions that the player has not reached. For a team that needs level 40 or VIP
 * 3, a player with level 35 and VIP 1 sees both ways, and one with level 40 and VIP 1 only sees
 * `VIP3`. If nothing is left to reach, the text is empty.
 */
function unlockHint({ level, vip }: StallTeamRef): string {
  const { level: own, vipLevel } = GlobalData.player;
  const ways = [level > own && `${Language.p368}${level}`, vip > vipLevel && `VIP${vip}`].filter(Boolean);
  return ways.length > 0 ? ways.join(Language.p133) + Language.p39 : '';
}
