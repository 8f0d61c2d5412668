import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { viewCloser } from '#kit/view/viewCloser';
import { ObservatoryProxy } from './ObservatoryProxy';

/** Closes the views of the current observatory. Needed before another observatory opens. */
const closeObservatoryViews = viewCloser(
  ...(['ObservatoryLevelDetails', 'ObservatorySeek', 'ObservatoryWelfare', 'ObservatoryBuilding'] as const),
  ...(['AstrologyMain', 'ObservatoryShop', 'ObservatoryGift', 'ObservatoryMain'] as const),
);

/** Opens an observatory and closes the views of another one. Without an id, tells the player that it isn't open. */
export function openObservatory(activityId: string | undefined): void {
  const { curActivityId } = ObservatoryProxy.re;
  if (curActivityId && curActivityId !== activityId) closeObservatoryViews();
  if (activityId) ViewMgr.it.push('ObservatoryMain', activityId);
  else gameHooks.showTips(Language.p510);
}
