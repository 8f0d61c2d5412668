import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';

/** The player's home, a tab of the main city that leads to the wardrobe, the farm and other features. */
export const homeFeature: Feature = {
  ways: { [eOpenRefId.leaf]: () => EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.Home) },
};
