import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';

export const marketingFeature: Feature = {
  ways: { [eOpenRefId.marketing]: 'ActivityDialog', [eOpenRefId.activitySkip]: 'ActivityDialog' },
  after: {
    /** Switches to the street, where the fireworks are shown. */
    [CmdCode.StartActivity](show) {
      ViewMgr.it.popByName('ActivityDialog');
      EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.mainShop);
      EventCenter.event(NotifyName.FIRE_WORKS, show);
    },
  },
};
