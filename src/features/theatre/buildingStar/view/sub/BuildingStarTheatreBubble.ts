import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BuildingStarTheatreBubbleUI } from '#ui/buildingStar/sub/BuildingStarTheatreBubble';
import { BuildingStarProxy } from '../../BuildingStarProxy';

/** Over the theatre's door: how long the audition lasts, or that a role waits for her. */
export class BuildingStarTheatreBubble extends BuildingStarTheatreBubbleUI {
  /** What the season has for her now. */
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

  /** The season is over: her places are paid for a while. */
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
