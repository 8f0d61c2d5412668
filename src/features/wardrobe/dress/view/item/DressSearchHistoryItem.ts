import { DressSearchHistoryItemUI } from '#ui/dress/item/DressSearchHistoryItem';

/** Words that she looked for before. */
export class DressSearchHistoryItem extends DressSearchHistoryItemUI {
  set dataSource(words: string) {
    this.txtName.text = words;
  }
}
