import { ItemVO } from '#data/item/ItemVO';
import type { Suit } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { Language } from '#framework/Language';
import { type RowButton, showRowButton } from '#kit/cell/PersonRow';
import { ClothingSuitShowThemeItemUI } from '#ui/clothingSuitShow/item/ClothingSuitShowThemeItem';

/** Data of a list row for a suit that the player can put on display, borrow or lend. */
export interface SuitRow {
  readonly suit: Suit;
  /** Name of the suit's type. */
  readonly kind: string;
  /** Income per minute, such as "+25". */
  readonly minute: string;
  readonly note?: string;
  readonly isOn?: boolean;
  readonly agree?: RowButton;
  readonly refuse?: RowButton;
}

export class ClothingSuitShowThemeItem extends ClothingSuitShowThemeItemUI {
  set dataSource(row: SuitRow) {
    const { suit, kind, minute, note = '', isOn = false, agree, refuse } = row;
    this.uiItem.showTipsEnable = false;
    this.uiItem.dataSource = new ItemVO(DressUtil.suitItem(suit.refId));
    this.imgRow.skin = `ui/kit/${isOn ? 'cardOn' : 'row'}.png`;
    this.labName.text = suit.name;
    this.labSuitName.text = kind;
    this.labMinute.text = minute + Language.hx58;
    this.labNote.text = note;
    this.labNote.visible = note !== '';
    showRowButton(this.btnAgree, agree);
    showRowButton(this.btnRefuse, refuse);
  }
}
