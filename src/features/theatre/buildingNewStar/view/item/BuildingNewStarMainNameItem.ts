import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingNewStarMainNameItemUI } from '#ui/buildingNewStar/item/BuildingNewStarMainNameItem';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';
import { newStarSchedule } from '../weekDays';

/** Name plate that leads to the auditions, with the week's dates or a countdown to the first auditions. */
export class BuildingNewStarMainNameItem extends BuildingNewStarMainNameItemUI {
  setData(): void {
    const isRunning = DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.BuildingStarNew).length > 0;
    const isOpen = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getDramaOpen();
    this.imgTime.visible = isRunning;
    this.boxName.disabled = !isOpen;
    stopCountdown(this);
    if (isOpen) {
      const { monday } = newStarSchedule();
      const [first, last] = [
        TimerUtils.timeFormat(monday, 'yyyy.MM.dd'),
        TimerUtils.timeFormat(monday + 6 * Day, 'MM.dd'),
      ];
      this.labTime.text = `${first}-${last}`;
    } else if (isRunning) this.showFirstOpening();
  }

  /** Counts down to the first auditions, which begin `openCondition1` days after the opening of the game server. */
  private showFirstOpening(): void {
    const day = FunctionOpenRefMgr.it.getFunctionOpenRefById(eOpenRefId.BuildingStar)?.openCondition1 ?? 1;
    countdown(this, TimerUtils.openServerTime + day * Day, (left) => {
      this.labTime.text = TimerUtils.leftTime(left, 'hh:mm:ss') + Language.x176;
    });
  }
}
