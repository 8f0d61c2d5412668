import { TitleAttrItemUI } from '#ui/player/item/TitleAttrItem';
import type { TitleAttributeRow } from '../../titleAttributes';

export class TitleAttrItem extends TitleAttrItemUI {
  set dataSource(row: TitleAttributeRow) {
    this.lblName.text = row.name;
    this.lblValue.text = row.text;
  }
}
