import type { Node } from '#engine/Node';
import { DynamicActivityState } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { BaseMediator } from '#framework/view/BaseMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import { CmdCode } from '#protocol/codes';
import type { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from '../DynamicActivityProxy';
import type { DynamicActivityVO } from '../DynamicActivityVO';

const { ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;

/** Creates listeners that redraw a view when an activity's state, or the player's progress, items or data change. */
export const onActivityChange = (show: () => void): EventHandlers =>
  onAny([ACTIVITY_KNOWN, ACTIVITY_REWARDING, CmdCode.ItemBc, CmdCode.PlayerBc], show);

/**
 * Activities for which the tip about their end was already shown. Prevents repeated tips if several views of an
 * activity are open.
 */
const announcedEnds = new WeakSet<DynamicActivityVO>();

/**
 * Connects a view to an activity, given by id or type, and closes the view when the activity is removed. If there is no
 * such activity, closes the view at once and returns null.
 */
export function bindActivity(
  view: BaseMediator<Node & { readonly timeLine?: TimeLine }>,
  which: string | CmdEnumActivityType,
  farewell: string = Language.t23,
): DynamicActivityVO | null {
  const { re } = DynamicActivityProxy;
  const activity = typeof which === 'string' ? re.getActivityVOById(which) : re.getActivityVOs(which)[0];
  if (!activity) {
    gameHooks.showTips(farewell);
    view.destroy();
    return null;
  }
  let { endTime } = activity;
  AppFacade.it.listen(view.ui, {
    // Restart the countdown if operators have changed the end of the play phase.
    [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: (news) => {
      if (news.activityId !== activity.activityId || news.endTime === endTime) return;
      endTime = news.endTime;
      showActivityTime(view.ui.timeLine, news);
    },
    [DynamicActivityNames.ACTIVITY_REMOVE]: (gone) => {
      if (gone.activityId !== activity.activityId) return;
      if (!announcedEnds.has(gone)) gameHooks.showTips(farewell);
      announcedEnds.add(gone);
      view.destroy();
    },
  });
  showActivityTime(view.ui.timeLine, activity);
  return activity;
}

/** Shows an activity's state, and a countdown to its start, its end, or the end of its reward phase. */
export function showActivityTime(line: TimeLine | undefined, activity: DynamicActivityVO): void {
  if (!line) return;
  const { ongoing, rewarding } = DynamicActivityState;
  const { state, tag, leftTime } = DynamicActivityProxy.re.getActivityState(activity);
  if (leftTime === 0) return;
  const goOn = (): void => showActivityTime(line, activity);
  if (state < ongoing) line.say(Language.t6);
  else line.say(state > ongoing && tag ? Language[tag] : '');
  if (state < ongoing) line.until(activity.startTime, goOn);
  else if (state === ongoing) line.until(activity.endTime, goOn);
  else if (state === rewarding) line.until(activity.awardEndTime, goOn);
  else line.wait(TimerUtils.serverTime + leftTime, goOn);
}
