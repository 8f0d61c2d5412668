import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { MainlineSelectEventItemUI } from '#ui/mainline/item/MainlineSelectEventItem';

/** So many outcomes have room beside the text; more stand below it. */
const BESIDE = 2;

/** One of the ways that a decision offers, and what it may lead to. */
export class MainlineSelectEventItem extends MainlineSelectEventItemUI {
  setData(index: number, text: string, outcomes: readonly (readonly number[])[] | null): void {
    const { lbDesc, lbOption, listBelow, listBeside } = this;
    lbOption.text = `${Language.p550}${numberToChinese(index + 1)}`;
    lbDesc.text = text;
    const isBeside = (outcomes?.length ?? 0) <= BESIDE;
    listBeside.visible = isBeside;
    listBelow.visible = !isBeside;
    (isBeside ? listBeside : listBelow).array = outcomes;
  }
}
