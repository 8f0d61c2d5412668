import { TitleAttrItemUI } from '#ui/player/item/TitleAttrItem';
import type { TitleAttributeRow } from '../../titleAttributes';

/** Shows a bonus that player titles give: the name of the attribute and its value. */
export class TitleAttrItem extends TitleAttrItemUI {
  set dataSource(row: TitleAttributeRow) {
    this.lblName.text = row.name;
    this.lblValue.text = row.text;
  }
}
