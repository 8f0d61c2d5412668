import { MainCityIconShowItemUI } from '#ui/mainCity/item/MainCityIconShowItem';

/** Short tag at the corner of an icon, such as "跨服" (cross-server). */
export class MainCityIconShowItem extends MainCityIconShowItemUI {
  /** Shows `text` in the tag at the icon's corner. Hides the tag if `text` is empty. */
  setTxt(text: string): void {
    this.lbText.text = text;
    this.visible = text !== '';
  }
}
