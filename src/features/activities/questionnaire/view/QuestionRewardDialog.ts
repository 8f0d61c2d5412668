import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { viewCloser } from '#kit/view/viewCloser';
import { QuestionRewardDialogUI } from '#ui/questionnaire/QuestionRewardDialog';
import { QuestionnaireProxy } from '../QuestionnaireProxy';

/** Thanks the player for the answers and offers the reward. Closing this dialog also closes the questionnaire. */
export class QuestionRewardDialog extends view(QuestionRewardDialogUI, eOpenRefId.Questionnaire) {
  protected override onInitUI(): void {
    const { btnReward, listItem } = this.ui;
    const { question, requestQuestionReward } = QuestionnaireProxy.re;
    listItem.array = question?.getReward() ?? [];
    btnReward.clickHandler = () => submit(btnReward, () => requestQuestionReward(question?.activity.activityId ?? ''));
  }

  protected override onClose(): void {
    super.onClose();
    viewCloser('QuestionnaireMainView')();
  }
}
