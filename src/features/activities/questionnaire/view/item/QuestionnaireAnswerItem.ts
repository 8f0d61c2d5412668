import { Markup, markup } from '#engine/text/markup';
import type { TextInput } from '#engine/ui/TextInput';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { QuestionnaireAnswerItemUI } from '#ui/questionnaire/item/QuestionnaireAnswerItem';
import { type AnswerSheet, QuestionKind } from '../../AnswerSheet';
import type { Question, QuestionActivity } from '../../QuestionActivity';
import { QuestionSelectItem } from './QuestionSelectItem';

const SIZE = 28;
const [KIND, WORDS] = ['#4a74d3', '#5f6372'];

/** Question with its selectable answers or a text field. */
export class QuestionnaireAnswerItem extends QuestionnaireAnswerItemUI {
  /**
   * Default placeholders of the text fields. Stored, because `setData` replaces the placeholders and the item is reused
   * for other questions.
   */
  private readonly prompts = new Map([this.lblInput, this.lbOtherAnswer].map((input) => [input, input.prompt]));

  /**
   * `marks`: highlights the question if it's unanswered. `changed`: called after a tap on an answer, since that can add
   * or remove follow-up questions.
   */
  setData(form: QuestionActivity, sheet: AnswerSheet, question: Question, marks: boolean, changed: () => void): void {
    const { imgTitle, lbOtherAnswer, lbTitle, lblInput, listSelect } = this;
    const isText = question.type === QuestionKind.text;
    const kind = form.kinds.find(({ type }) => type === question.type)?.desc;
    const label = kind ? HtmlTextUtil.font(`(${kind})`, KIND, SIZE) : '';
    lbTitle.html = markup`${label}${HtmlTextUtil.font(Markup.ours(question.desc), WORDS, SIZE)}`;
    imgTitle.height = lbTitle.height + 10;
    const mark = (): void => {
      const isGap = marks && sheet.isMissing(question);
      imgTitle.skin = `ui/common/${isGap ? 'wj-3' : 'wj-2'}.png`;
    };
    mark();

    const options = isText ? [] : form.optionsOf(question);
    while (listSelect.numChildren > options.length) listSelect.getChildAt(0)!.destroy();
    while (listSelect.numChildren < options.length) listSelect.addChild(new QuestionSelectItem());
    for (const [index, option] of options.entries()) {
      (listSelect.getChildAt(index) as QuestionSelectItem).setData(option, sheet.isChosen(option), () => {
        sheet.tap(option);
        changed();
      });
    }
    listSelect.visible = !isText;

    const field = (input: TextInput, asked: Question | undefined): void => {
      input.visible = asked !== undefined;
      input.prompt = asked?.lbInput || this.prompts.get(input)!;
      input.offAll('change');
      input.text = sheet.textOf(question);
      input.on('change', this, () => {
        if (!input.visible) return;
        sheet.write(question, input.text);
        mark();
      });
    };
    field(lblInput, isText ? question : undefined);
    field(lbOtherAnswer, sheet.otherOf(question));
  }
}
