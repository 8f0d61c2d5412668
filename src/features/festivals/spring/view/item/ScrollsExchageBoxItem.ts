import type { ItemVO } from '#data/item/ItemVO';
import { ScrollsExchageBoxItemUI } from '#ui/spring/item/ScrollsExchageBoxItem';

export interface WordChoice {
  readonly word: ItemVO;
  readonly isChosen: boolean;
  choose(): void;
}

/** Selectable word of a festival scroll, with the number of copies that the player owns. */
export class ScrollsExchageBoxItem extends ScrollsExchageBoxItemUI {
  set dataSource(box: WordChoice) {
    const owned = box.word.getBagCount();
    this.imgWord.skin = box.word.getItemIcon();
    this.imgWord.gray = owned === 0;
    this.lbCount.text = owned;
    this.imgSelect.visible = box.isChosen;
    this.clickHandler = () => box.choose();
  }
}
