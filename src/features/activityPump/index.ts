/*
 * Registers one popup step: when adverts are due it pushes them all together into a single dialog,
 * and otherwise it sends the notification that opens the merchant's view instead.
 */
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { dueAdverts } from './adverts';

export const activityPumpFeature: Feature = {
  popups: {
    /** Where nothing is praised, the merchant may come. */
    activityPump() {
      const adverts = dueAdverts();
      if (adverts.length > 0) ViewMgr.it.push('ActivityPumpDialog', adverts);
      else AppFacade.it.tell(NotifyName.Open_LimitCaravanView);
    },
  },
};
