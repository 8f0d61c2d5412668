import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { MainlineSelectEventItemUI } from '#ui/mainline/item/MainlineSelectEventItem';

/** One of the ways that a decision offers, and what it may lead to. */
export class MainlineSelectEventItem extends MainlineSelectEventItemUI {
  override $varName = 'MainlineSelectEventItem';

  setData(index: number, text: string, outcomes: readonly (readonly number[])[] | null): void {
    this.lbOption.text = `${Language.p550}${numberToChinese(index + 1)}`;
    this.lbDesc.text = text;
    this.listItem.array = [...(outcomes ?? [])];
  }
}
