import { MainCityRollingCircleItemUI } from '#ui/mainCity/item/MainCityRollingCircleItem';

/** The dot below the banner that stands for one of its pages. */
export class MainCityRollingCircleItem extends MainCityRollingCircleItemUI {
  set selected(on: boolean) {
    this.img.skin = on ? 'ui/main/main_hd_03.png' : 'ui/main/main_hd_02.png';
  }
}
