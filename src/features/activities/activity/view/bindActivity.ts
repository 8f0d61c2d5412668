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

/** Whatever may change what an activity shows: what she did there, what she owns or is, that only rewards are left. */
export const onActivityChange = (show: () => void): EventHandlers =>
  onAny([ACTIVITY_KNOWN, ACTIVITY_REWARDING, CmdCode.ItemBc, CmdCode.PlayerBc], show);

/** Of whose end was told: several of its views may be open. */
const told = new WeakSet<DynamicActivityVO>();

/**
 * What the view of an activity begins with, by its id or as the first of its kind: shows on its time line how long one
 * can play, or claim, and closes the view when the activity has gone. Nothing when it has gone already.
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
    // It was prolonged, or cut short.
    [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: (news) => {
      if (news.activityId !== activity.activityId || news.endTime === endTime) return;
      endTime = news.endTime;
      showTime(view.ui.timeLine, news);
    },
    [DynamicActivityNames.ACTIVITY_REMOVE]: (gone) => {
      if (gone.activityId !== activity.activityId) return;
      if (!told.has(gone)) gameHooks.showTips(farewell);
      told.add(gone);
      view.destroy();
    },
  });
  showTime(view.ui.timeLine, activity);
  return activity;
}

/** Counts down to the start, the end of play, then that of the rewards. Between those, and after them, it says only that. */
export function showTime(line: TimeLine | undefined, activity: DynamicActivityVO): void {
  if (!line) return;
  const { ongoing, rewarding } = DynamicActivityState;
  const { state, tag, leftTime } = DynamicActivityProxy.re.getActivityState(activity);
  if (leftTime === 0) return;
  const goOn = (): void => showTime(line, activity);
  if (state < ongoing) line.say(Language.t6);
  else line.say(state > ongoing && tag ? Language[tag] : '');
  if (state < ongoing) line.until(activity.startTime, goOn);
  else if (state === ongoing) line.until(activity.endTime, goOn);
  else if (state === rewarding) line.until(activity.awardEndTime, goOn);
  else line.wait(TimerUtils.serverTime + leftTime, goOn);
}
