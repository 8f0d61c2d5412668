import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { MainlineSelectEventItemUI } from '#ui/mainline/item/MainlineSelectEventItem';

/** So many outcomes have room beside the text; more stand below it. */
const BESIDE = 2;
const HEIGHT = 196;
const BELOW = { width: 548, scale: 0.8, top: 14, gap: 6, foot: 14 };

/** One of the ways that a decision offers, and what it may lead to. */
export class MainlineSelectEventItem extends MainlineSelectEventItemUI {
  override $varName = 'MainlineSelectEventItem';

  setData(index: number, text: string, outcomes: readonly (readonly number[])[] | null): void {
    this.lbOption.text = `${Language.p550}${numberToChinese(index + 1)}`;
    this.lbDesc.text = text;
    this.listItem.array = [...(outcomes ?? [])];
    if (this.listItem.length > BESIDE) this.putBelow();
  }

  private putBelow(): void {
    const { boxText, listItem } = this;
    boxText.width = BELOW.width;
    boxText.centerY = Number.NaN;
    boxText.y = BELOW.top;
    listItem.scale(Math.min(BELOW.scale, BELOW.width / listItem.width));
    listItem.y = BELOW.top + boxText.height + BELOW.gap;
    this.height = Math.max(HEIGHT, listItem.y + listItem.height * listItem.scaleY + BELOW.foot);
  }
}
