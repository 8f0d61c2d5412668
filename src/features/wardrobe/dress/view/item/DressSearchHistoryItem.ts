import { DressSearchHistoryItemUI } from '#ui/dress/item/DressSearchHistoryItem';

/** Words that she looked for before. */
export class DressSearchHistoryItem extends DressSearchHistoryItemUI {
  override $varName = 'DressSearchHistoryItem';

  set dataSource(words: string | undefined) {
    this.txtName.text = words ?? '';
  }
}
