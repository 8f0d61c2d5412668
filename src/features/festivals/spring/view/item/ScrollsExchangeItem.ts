import { ScrollsExchangeItemUI } from '#ui/spring/item/ScrollsExchangeItem';
import { type Scroll, wordsOf } from '../../festival';

export interface ScrollWords {
  readonly scroll: Scroll;
  /** The item that is chosen, on whatever scroll. */
  readonly chosen: number;
  choose(itemId: number): void;
}

/** A scroll with the words that it needs. */
export class ScrollsExchangeItem extends ScrollsExchangeItemUI {
  set dataSource(row: ScrollWords) {
    const words = wordsOf(row.scroll);
    this.lbTitle.text = row.scroll.title;
    this.lbCount.text = `${words.filter((word) => word.getBagCount() > 0).length}/${words.length}`;
    this.listWord.array = words.map((word) => ({
      word,
      isChosen: word.itemRefId === row.chosen,
      choose: () => row.choose(word.itemRefId),
    }));
  }
}
