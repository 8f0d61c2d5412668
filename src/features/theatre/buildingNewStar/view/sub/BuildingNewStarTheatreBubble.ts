import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarTheatreBubbleUI } from '#ui/buildingNewStar/sub/BuildingNewStarTheatreBubble';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';
import { newStarSchedule } from '../weekDays';

/** Bubble above the theatre in the city: the player's audition rank, and the time left for auditions or play. */
export class BuildingNewStarTheatreBubble extends BuildingNewStarTheatreBubbleUI {
  constructor() {
    super();
    const { BuildingStarNewHeatRankInfo, BuildingStarNewInfo, BuildingStarNewInfoBc } = CmdCode;
    const { ACTIVITY_ADD_UPDATE, ACTIVITY_REMOVE } = DynamicActivityNames;
    const news = [BuildingStarNewHeatRankInfo, BuildingStarNewInfo, BuildingStarNewInfoBc] as const;
    AppFacade.it.listen(this, onAny([...news, ACTIVITY_ADD_UPDATE, ACTIVITY_REMOVE], this.setData));
    this.setData();
  }

  setData(): void {
    const { getBuildingNewStarMainVO: week, getMyRank } = BuildingStarNewProxy.re;
    const now = TimerUtils.serverTime;
    const { audition, drama } = newStarSchedule();
    this.visible = week.getDramaOpen();
    if (!this.visible) return;
    if (now < audition.end) {
      const rank = getMyRank()?.rank ?? week.curRank;
      this.labName.text = StringUtil.format(Language.x178, rank > 0 ? rank : Language.p174);
      this.until(audition.end, Language.x177);
    } else if (now < drama.end) {
      this.labName.text = Language.x179;
      this.until(drama.end, Language.x180);
    }
  }

  private until(end: number, words: string): void {
    const show = (left: number): void => {
      this.lblTime.text = StringUtil.format(words, TimerUtils.leftTime(left));
    };
    countdown(this, end, show, () => this.setData());
  }
}
