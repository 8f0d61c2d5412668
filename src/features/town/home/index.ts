import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';

export const homeFeature: Feature = {
  ways: { [eOpenRefId.leaf]: () => EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.Home) },
};
