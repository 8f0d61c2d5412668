import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';

/** Celebrations with fireworks, which turn marketing points into money. */
export const marketingFeature: Feature = {
  ways: { [eOpenRefId.marketing]: 'ActivityDialog', [eOpenRefId.activitySkip]: 'ActivityDialog' },
  after: {
    /** Shows the celebration's fireworks over the street of shops. */
    [CmdCode.StartActivity](show) {
      ViewMgr.it.popByName('ActivityDialog');
      EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.mainShop);
      EventCenter.event(NotifyName.FIRE_WORKS, show);
    },
  },
};
