import { MainCityRollingCircleItemUI } from '#ui/mainCity/item/MainCityRollingCircleItem';

/** Page indicator: one of the dots below the main city's banner. */
export class MainCityRollingCircleItem extends MainCityRollingCircleItemUI {
  set selected(on: boolean) {
    this.img.skin = on ? 'ui/main/main_hd_03.png' : 'ui/main/main_hd_02.png';
  }
}
