import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { dueAdverts } from './adverts';

/**
 * Shows the adverts after login. If there are no adverts, the view of the travelling merchant (a special shop) may open
 * instead.
 */
function pushActivityPump(): void {
  const adverts = dueAdverts();
  if (adverts.length > 0) ViewMgr.it.push('ActivityPumpDialog', adverts);
  else AppFacade.it.tell(NotifyName.Open_LimitCaravanView);
}

/** Adverts for activities and game features, shown after each login. */
export const activityPumpFeature: Feature = {
  popups: { activityPump: pushActivityPump },
};
