import { MainCityIconShowItemUI } from '#ui/mainCity/item/MainCityIconShowItem';

/** A word at the corner of an icon. */
export class MainCityIconShowItem extends MainCityIconShowItemUI {
  /** Without a text it is not seen. */
  setTxt(text: string): void {
    this.lbText.text = text;
    this.visible = text !== '';
  }
}
