import { ScrollsExchangeItemUI } from '#ui/spring/item/ScrollsExchangeItem';
import { type FestivalScroll, parseScrollWords } from '../../festival';

/** Row of the word trading dialog: a festival scroll, and the word that the player has selected. */
export interface ScrollWordsRow {
  readonly scroll: FestivalScroll;
  /** Item id of the word that is selected in the dialog, maybe in another row; 0 for none. */
  readonly chosen: number;
  choose(itemId: number): void;
}

/** Festival scroll in the word trading dialog, with its selectable words. */
export class ScrollsExchangeItem extends ScrollsExchangeItemUI {
  set dataSource(row: ScrollWordsRow) {
    const words = parseScrollWords(row.scroll);
    this.lbTitle.text = row.scroll.title;
    this.lbCount.text = `${words.filter((word) => word.getBagCount() > 0).length}/${words.length}`;
    this.listWord.array = words.map((word) => ({
      word,
      isChosen: word.itemRefId === row.chosen,
      choose: () => row.choose(word.itemRefId),
    }));
  }
}
