import { TitleAttrItemUI } from '#ui/player/item/TitleAttrItem';
import type { AttributeRow } from '../../titleAttributes';

export class TitleAttrItem extends TitleAttrItemUI {
  set dataSource(row: AttributeRow) {
    this.lblName.text = row.name;
    this.lblValue.text = row.text;
  }
}
