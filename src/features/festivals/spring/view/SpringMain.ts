/*
 * Shows the name and the time of the festival once in `begin`, and its visible parts on each
 * `show`. Each of the four boxes draws its own part, including state and remaining time.
 */
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { SpringMainUI } from '#ui/spring/SpringMain';
import { visiblePartsOf } from '../festival';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { showFestivalTime } from './festivalTime';

/** Main view of the spring festival, with all its parts. */
export class SpringMain extends view(SpringMainUI, eOpenRefId.SpringFestival, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;

  protected override begin({ activity }: SpringRecord): void {
    this.setTitle(activity.activityName);
    showFestivalTime(this.ui.lbTime, activity.startTime, activity.endTime);
  }

  protected override show(record: SpringRecord): void {
    const { box1, box2, box3, box4 } = this.ui;
    const parts = visiblePartsOf(record);
    for (const [index, box] of [box1, box2, box3, box4].entries()) {
      // Boxes are matched by part id, not by position in the list: `box3` belongs to the part with
      // `refId` 3. If part 2 isn't visible, its place stays empty and the others don't move up.
      const part = parts.find(({ refId }) => refId === index + 1);
      box.visible = !!part;
      if (part) box.show(record, part);
    }
  }
}
