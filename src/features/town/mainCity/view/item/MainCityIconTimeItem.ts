import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { Day } from '#framework/constants';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { MainCityIconTimeItemUI } from '#ui/mainCity/item/MainCityIconTimeItem';

/** Countdown on an icon, shown during the last 24 hours of its activity. */
export class MainCityIconTimeItem extends MainCityIconTimeItemUI {
  private activity: DynamicActivityVO | null = null;

  showTime(activity: DynamicActivityVO): void {
    this.activity = activity;
    countdown(this, activity.closeTime, (left) => {
      this.visible = this.activity === activity && activity.isOpen && left > 0 && left <= Day;
      if (this.visible) this.lbTime.text = TimerUtils.leftTime(left);
    });
  }

  reset(): void {
    this.activity = null;
    this.visible = false;
  }
}
