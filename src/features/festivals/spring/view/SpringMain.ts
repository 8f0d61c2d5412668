import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { SpringMainUI } from '#ui/spring/SpringMain';
import { partsOf } from '../festival';
import { type Spring, SpringProxy } from '../SpringProxy';
import { showSpan } from './festivalTime';

/** Main view of the spring festival, with all its parts. */
export class SpringMain extends view(SpringMainUI, eOpenRefId.SpringFestival, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;

  protected override begin({ activity }: Spring): void {
    this.setTitle(activity.activityName);
    showSpan(this.ui.lbTime, activity.startTime, activity.endTime);
  }

  protected override show(record: Spring): void {
    const { box1, box2, box3, box4 } = this.ui;
    const parts = partsOf(record);
    for (const [index, box] of [box1, box2, box3, box4].entries()) {
      const part = parts.find(({ refId }) => refId === index + 1);
      box.visible = !!part;
      if (part) box.show(record, part);
    }
  }
}
