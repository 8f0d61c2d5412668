/*
 * Draws one stall of a street in one of two states. A free stall shows its guards and base income
 * and is then finished. A held stall shows the holder's partners, the team's income and the time
 * left, which a countdown keeps up to date. If the holder is the player, the countdown also
 * refills the coin jar.
 */
import { GlobalData } from '#data/player/GlobalData';
import { FightProxy } from '#features/story/battle/FightProxy';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdStallPageInfo } from '#protocol/net';
import { StallSlotItemUI } from '#ui/stall/item/StallSlotItem';
import { StallProxy } from '../../StallProxy';
import type { StallRef } from '../../StallRefs';
import { baseIncome } from '../../StallRules';
import { earnedShare } from './StallProgressItem';

const [OWN, FREE] = ['#ffffff', '#73f39c'];
const [OWN_LEVEL, GUILD_LEVEL] = ['#ca5f73', '#ab6d52'];

/** Stall in the street view, with its level, holder and income. */
export class StallSlotItem extends StallSlotItemUI {
  show(row: StallRef, info: CmdStallPageInfo): void {
    const { playerId, playerName, guildId, guildName, stallInfo } = info;
    // Needs both a holder and the stall's details, since the code after the early return reads
    // `stallInfo` without checking it again.
    const isHeld = playerId > 0 && stallInfo !== null;
    const isHers = playerId === GlobalData.player.playerId;
    this.lbLevel.text = StringUtil.format(Language.p37, row.stallLevel).trim();
    this.lbLevel.color = isHers ? OWN_LEVEL : GUILD_LEVEL;
    this.lbEmpty.visible = !isHeld;
    this.boxInfo.visible = isHeld;
    this.lbName.text = isHers ? Language.p725 : playerName;
    this.lbName.color = isHers ? OWN_LEVEL : '#6b3d34';
    // `guildId` is converted to a number before the comparison, and any value that is not above
    // zero counts as having no guild.
    this.lbGuildName.text = `${Language.p48}:${longToNumber(guildId) > 0 ? guildName : Language.p623}`;
    this.lbReward.color = isHeld ? OWN : FREE;
    // An item can be filled again for another stall. A countdown left from a previous holder would
    // go on changing the time of a stall that is now free, as that branch starts none of its own.
    stopCountdown(this);
    this.lbTime.visible = isHeld;
    if (!isHeld) {
      const guards = FightProxy.re.getEnemyList(row.groupId).map(({ talentId }) => talentId);
      this.lbReward.text = `${baseIncome(row)}/${Language.p150}`;
      this.imgStall.show({ row, people: guards });
      return;
    }
    // Stays undefined for other players' stalls, which makes `StallPicture` hide the jar and stop
    // the keepers' bows.
    const jar = isHers ? earnedShare(stallInfo) : undefined;
    this.imgStall.show({ row, people: stallInfo.talentRefId, jar });
    this.lbReward.text = `${StallProxy.re.getARPM(stallInfo)}/${Language.p159}`;
    countdown(this, longToNumber(stallInfo.endTime), (left) => {
      this.lbTime.visible = left > 0;
      this.lbTime.text = TimerUtils.leftTime(left);
      // `show` only drew the level at that moment, so the jar is refilled here as the income
      // grows.
      if (isHers) this.imgStall.fill(earnedShare(stallInfo));
    });
  }
}
