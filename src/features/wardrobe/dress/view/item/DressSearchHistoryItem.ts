import { DressSearchHistoryItemUI } from '#ui/dress/item/DressSearchHistoryItem';

/** Text of an earlier search. */
export class DressSearchHistoryItem extends DressSearchHistoryItemUI {
  set dataSource(words: string) {
    this.txtName.text = words;
  }
}
