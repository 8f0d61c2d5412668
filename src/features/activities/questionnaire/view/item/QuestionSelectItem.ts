import { QuestionSelectItemUI } from '#ui/questionnaire/item/QuestionSelectItem';
import type { QuestionOption } from '../../QuestionActivity';

/** Selectable answer to a question. */
export class QuestionSelectItem extends QuestionSelectItemUI {
  setData({ desc }: QuestionOption, isChosen: boolean, tap: () => void): void {
    this.lbSelect.text = desc;
    this.checkTwen.selected = isChosen;
    this.clickHandler = tap;
  }
}
