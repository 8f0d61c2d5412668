import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BuildingStarTheatreBubbleUI } from '#ui/buildingStar/sub/BuildingStarTheatreBubble';
import { BuildingStarProxy } from '../../BuildingStarProxy';

/** Bubble over a theatre entrance: time left for auditions or rewards, or a reminder of the player's role. */
export class BuildingStarTheatreBubble extends BuildingStarTheatreBubbleUI {
  /** Shows the time left to claim rewards if the season is over. Otherwise shows the state of the audition. */
  showSeason(): void {
    if (BuildingStarProxy.re.buildingStarMainVO.isRewarding) this.setRewardTime();
    else this.setData();
  }

  setData(): void {
    const { buildingStarMainVO: season, buildingStarAuditionVO: audition } = BuildingStarProxy.re;
    const isSigned = audition.nowSignAuditionId > 0;
    const turn = season.auditionTurn();
    this.visible = isSigned || turn?.isOn === true;
    this.labName.text = Language.x93;
    this.until(isSigned || !turn ? 0 : turn.at);
  }

  /** Shows the time left for claiming the rank rewards of the season. */
  setRewardTime(): void {
    this.visible = true;
    this.labName.text = Language.x123;
    this.until(BuildingStarProxy.re.buildingStarMainVO.closeTime);
  }

  private until(end: number): void {
    countdown(this, end, (left) => {
      this.lblTime.text = TimerUtils.leftTime(left);
      this.boxTime.visible = left > 0;
      this.lblDesc.visible = left <= 0;
    });
  }
}
