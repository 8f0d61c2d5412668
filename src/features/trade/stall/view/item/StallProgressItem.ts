/*
 * Shows the income of a stall as a number and as the fill level of a jar. Setting `dataSource`
 * starts a countdown to the end of the team's time, which calls `count` to compare the current
 * income with the one last shown and redraw only on a change. `earnedShare` calculates the fill
 * level and is also used for the jars in the street view.
 */
import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { StallProgressItemUI } from '#ui/stall/item/StallProgressItem';
import { KFStallMgr } from '../../KFStallMgr';
import type { StallBattleInfoVO } from '../../StallBattleInfoVO';
import { type EarningTeam, StallProxy } from '../../StallProxy';
import { StallAreaRefMgr, StallRefMgr } from '../../StallRefs';
import { earnedSince } from '../../StallRules';
import { jarImagePath } from './StallPicture';

/** Income that a team has earned so far, as a share of its income for the whole time at the stall: 0 to 1. */
export function earnedShare(team: EarningTeam): number {
  const perMinute = StallProxy.re.getARPM(team);
  const earned = StallProxy.re.getCurRewardCount(team, perMinute);
  const endTime = longToNumber(team.endTime);
  // Passes the present as `showTime`, to get the income still to come between now and the end of
  // the team's time.
  const rest = earnedSince(perMinute, { showTime: TimerUtils.serverTime, endTime }, endTime);
  // With 300 earned and 900 to come, the share is 0.25, which `jarImagePath` turns into picture 2.
  // The check avoids dividing zero by zero for a team without income.
  return earned + rest > 0 ? earned / (earned + rest) : 0;
}

/** Coin jar of a stall that the player holds. It bounces each time the income grows. */
export class StallProgressItem extends StallProgressItemUI {
  private shownIncome = -1;

  set dataSource(team: StallBattleInfoVO) {
    // The value -1 stands for "nothing shown yet". Without the reset, a new team with the same
    // income as the previous one would not be drawn, and a different income would make the jar
    // bounce at once.
    this.shownIncome = -1;
    this.imgReward.skin = iconOf(team.stallRefId);
    countdown(this, team.endTime, () => this.count(team));
    this.clickHandler = () => {
      const left = Math.max(0, team.endTime - TimerUtils.serverTime);
      UIHelper.showTips(StringUtil.format(Language.p711, TimerUtils.leftTime3(left)));
    };
  }

  private count(team: StallBattleInfoVO): void {
    const earned = StallProxy.re.getCurRewardCount(team);
    if (earned === this.shownIncome) return;
    // False for the first count of a team, so that the jar does not bounce when it is merely
    // filled in.
    const grows = this.shownIncome >= 0;
    this.shownIncome = earned;
    this.lbCount.text = MathUtil.brief(earned);
    this.imgGuage.skin = jarImagePath(earnedShare(team));
    if (grows) this.imgGuage.sway.from({ y: -12 }, 300);
  }
}

/**
 * Finds the income's icon through the stall's area. If that leads to no area row, the icon comes
 * from the night market's stall, and is blank if there is none either.
 */
function iconOf(stall: number): string {
  const area = StallAreaRefMgr.it.getStallAreaRefById(StallRefMgr.it.getStallRefById(stall)?.stallAreaRefId ?? 0);
  return area ? new ItemVO(area.itemRefId).getItemIcon() : (KFStallMgr.it.getStallVOByRefId(stall)?.incomeIcon ?? '');
}
