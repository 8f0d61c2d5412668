import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { MainCityRollingProxy } from './MainCityRollingProxy';
import { MainCityTab } from './MainCityTab';

const toTab = (tab: MainCityTab) => (): void => EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, tab);

/** Main city, the view after login, with the city map, icons and a banner for contests. */
export const mainCityFeature: Feature = {
  proxies: [MainCityRollingProxy],
  ways: {
    [eOpenRefId.mainShop]: toTab(MainCityTab.mainShop),
    [eOpenRefId.industry]: toTab(MainCityTab.mainShop),
  },
};
