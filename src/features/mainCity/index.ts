import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { platformHooks } from '#platform/hooks';
import { MainCityRollingProxy } from './MainCityRollingProxy';
import { MainCityTab } from './MainCityTab';
import { MainCityView } from './view/MainCityView';

const toTab = (tab: MainCityTab) => (): void => EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, tab);

export const mainCityFeature: Feature = {
  proxies: [MainCityRollingProxy],
  ways: { [eOpenRefId.industry]: toTab(MainCityTab.mainShop) },
  plug() {
    platformHooks.openFirstView = () => ViewMgr.it.push(MainCityView);
  },
};
