import type { NotifyName } from '#framework/facade/NotifyName';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.MAIN_CITY_CHANGE_TAB]: MainCityTab;
  }
}

/** Tabs of the main city. The first three tabs are pages of `MainCityView`, the others open separate views. */
export enum MainCityTab {
  Home = 0,
  mainShop = 1,
  Building = 2,
  Bag = 3,
  Talent = 4,
  Mainline = 5,
  Investment = 6,
  Challenge = 7,
  Equip = 8,
}
