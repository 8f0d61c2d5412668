import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { confirmAction } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { QuestionnaireMainViewUI } from '#ui/questionnaire/QuestionnaireMainView';
import { AnswerSheet } from '../AnswerSheet';
import type { QuestionActivity } from '../QuestionActivity';
import { QuestionnaireProxy } from '../QuestionnaireProxy';
import { QuestionnaireAnswerItem } from './item/QuestionnaireAnswerItem';

/** Questionnaire form. Some answers add follow-up questions. */
export class QuestionnaireMainView extends view(QuestionnaireMainViewUI, eOpenRefId.Questionnaire, ActivityRecordPage) {
  protected readonly records = QuestionnaireProxy.re.records;
  private sheet: AnswerSheet | undefined;
  /** Whether unanswered questions are highlighted: only after the player has tried to submit an incomplete form. */
  private marks = false;

  protected override begin(form: QuestionActivity): void {
    const { btnCommit, btnExit } = this.ui;
    this.sheet = new AnswerSheet(form);
    btnCommit.clickHandler = () => this.commit(form);
    btnExit.clickHandler = () => this.leave(form);
    void QuestionnaireProxy.re.requestQuestionInfo();
  }

  protected show(form: QuestionActivity): void {
    if (form.commit) {
      if (form.reward) this.destroy();
      else if (!ViewMgr.it.getMediator('QuestionRewardDialog')) ViewMgr.it.push('QuestionRewardDialog');
      return;
    }
    const { boxQuestions } = this.ui;
    const { shown } = this.sheet!;
    while (boxQuestions.numChildren > shown.length) boxQuestions.getChildAt(boxQuestions.numChildren - 1)!.destroy();
    while (boxQuestions.numChildren < shown.length) boxQuestions.addChild(new QuestionnaireAnswerItem());
    for (const [index, question] of shown.entries()) {
      const item = boxQuestions.getChildAt(index) as QuestionnaireAnswerItem;
      item.setData(form, this.sheet!, question, this.marks, () => this.show(form));
    }
  }

  private commit(form: QuestionActivity): void {
    const { boxQuestions, btnCommit, panel } = this.ui;
    const { answers, shown } = this.sheet!;
    const gap = shown.findIndex((question) => this.sheet!.isMissing(question));
    if (gap < 0) {
      void submit(btnCommit, () => QuestionnaireProxy.re.requestQuestionCommit(form.activity.activityId, answers));
      return;
    }
    this.marks = true;
    this.show(form);
    panel.scrollTo(0, boxQuestions.getChildAt(gap)!.y);
  }

  private async leave(form: QuestionActivity): Promise<void> {
    if (!(await confirmAction(Language.leaveQuestions))) return;
    const { answers } = this.sheet!;
    await submit(this.ui.btnExit, () => QuestionnaireProxy.re.requestQuestionExit(form.activity.activityId, answers));
  }
}
