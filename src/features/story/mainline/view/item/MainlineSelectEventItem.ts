import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { MainlineSelectEventItemUI } from '#ui/mainline/item/MainlineSelectEventItem';

/** Maximum number of outcomes that are listed beside the option's text. Longer lists are shown below the text. */
const MAX_BESIDE = 2;

/** List item for one option of a story decision: its text and the items that the option can bring. */
export class MainlineSelectEventItem extends MainlineSelectEventItemUI {
  setData(index: number, text: string, outcomes: readonly (readonly number[])[] | null): void {
    const { lbDesc, lbOption, listBelow, listBeside } = this;
    lbOption.text = `${Language.p550}${numberToChinese(index + 1)}`;
    lbDesc.text = text;
    const isBeside = (outcomes?.length ?? 0) <= MAX_BESIDE;
    listBeside.visible = isBeside;
    listBelow.visible = !isBeside;
    (isBeside ? listBeside : listBelow).array = outcomes;
  }
}
