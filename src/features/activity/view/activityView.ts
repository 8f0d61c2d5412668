import type { Node } from '#engine/Node';
import { DynamicActivityState } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { BaseMediator } from '#framework/view/BaseMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from '../DynamicActivityProxy';
import type { DynamicActivityVO } from '../DynamicActivityVO';

/**
 * What the view of an activity begins with, by its id or as the first of its kind: shows on its time line how long one
 * can play, or claim, and closes the view when the activity has gone. Nothing when it has gone already.
 */
export function activityView(
  view: BaseMediator<Node & { readonly timeLine?: TimeLine }>,
  which: string | CmdEnumActivityType,
): DynamicActivityVO | null {
  const { re } = DynamicActivityProxy;
  const activity = typeof which === 'string' ? re.getActivityVOById(which) : re.getActivityVOs(which)[0];
  const over = (): void => {
    gameHooks.showTips(Language.t23);
    view.destroy();
  };
  if (!activity) {
    over();
    return null;
  }
  AppFacade.it.listen(view.ui, {
    [DynamicActivityNames.ACTIVITY_REMOVE]: (gone) => {
      if (gone.activityId === activity.activityId) over();
    },
  });
  showTime(view.ui.timeLine, activity);
  return activity;
}

/** Counts down to the end of play, then to that of the rewards. */
function showTime(line: TimeLine | undefined, activity: DynamicActivityVO): void {
  const { state, leftTime } = DynamicActivityProxy.re.getActivityState(activity);
  const isPlay = state <= DynamicActivityState.ongoing;
  const end = isPlay ? activity.endTime : activity.awardEndTime;
  if (leftTime > 0) line?.until(end, () => isPlay && showTime(line, activity));
}
