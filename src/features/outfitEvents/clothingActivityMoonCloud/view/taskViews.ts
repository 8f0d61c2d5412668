import { sortRows } from '#data/ref/rows';
import { DyActivityUtils } from '#features/activities/activity/DyActivityUtils';
import { DayStrip } from '#features/activities/activity/view/DayStrip';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { ClothingActivityMoonCloudTaskViewUI } from '#ui/clothingActivityMoonCloud/ClothingActivityMoonCloudTaskView';
import { ClothingActivityMoonCloudProxy } from '../ClothingActivityMoonCloudProxy';
import { CommonClothingActivityProxy } from '../CommonClothingActivityProxy';
import type { PointEventRecord } from '../PointEventProxy';
import { PointEventDialog } from './PointEventDialog';

/** Base class for a dialog that lists the tasks of an outfit event by day. Tasks of past days stay available. */
export abstract class PointTaskView extends view(ClothingActivityMoonCloudTaskViewUI, 0, PointEventDialog) {
  protected show = (_: PointEventRecord): void => {};

  protected override begin(record: PointEventRecord): void {
    const { activity, quests, taskInfo } = record;
    const { list, listDay } = this.ui;
    const ofDay = (day: number) => sortRows(quests.filter(({ days }) => days === day));
    const take = (id: number) => this.event.sendTakeTaskReward(activity.activityId, id);
    const fill = (day: number): void => {
      list.array = taskInfo.claims(ofDay(day), record.activity.isOver, take);
    };
    const days = DyActivityUtils.resetActivityDays(quests, activity.activityType);
    listDay.visible = days.length > 1;
    const strip = new DayStrip(listDay, {
      days,
      today: () => DyActivityUtils.getTaskCurrDays(activity),
      isReady: (day) => taskInfo.isReady(ofDay(day)),
      isDone: (day) => taskInfo.isDone(ofDay(day)),
      refuse: (day) => gameHooks.showTips(StringUtil.format(Language.t2, day)),
      show: (day) => {
        fill(day);
        list.scrollTo(0);
      },
    });
    this.show = () => {
      strip.refresh();
      fill(strip.day);
    };
  }
}

export class ClothingActivityMoonCloudTaskView extends PointTaskView {
  protected readonly event = ClothingActivityMoonCloudProxy.re;
}

export class CommonClothingActivityTaskView extends PointTaskView {
  static override readonly NAME: string = 'CommonClothingActivityTaskView';
  protected readonly event = CommonClothingActivityProxy.re;
}
