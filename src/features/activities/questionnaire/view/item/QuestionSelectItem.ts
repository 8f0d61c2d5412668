import { QuestionSelectItemUI } from '#ui/questionnaire/item/QuestionSelectItem';
import type { Option } from '../../QuestionActivity';

/** Selectable answer to a question. */
export class QuestionSelectItem extends QuestionSelectItemUI {
  setData({ desc }: Option, isChosen: boolean, tap: () => void): void {
    this.lbSelect.text = desc;
    this.checkTwen.selected = isChosen;
    this.clickHandler = tap;
  }
}
