import { ServerBadge } from '#data/redpoint/ServerBadge';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { showAnswerReward } from '#kit/reward/showReward';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { QuestionnaireProxy } from './QuestionnaireProxy';

/**
 * Badge of the questionnaire. Also refreshes the main city's icons, because the questionnaire's icon is visible only
 * while this badge is lit.
 */
class QuestionBadge extends ServerBadge {
  override updateRed(show: boolean): void {
    super.updateRed(show);
    AppFacade.it.tell(NotifyName.MAIN_CITY_REDPOINT_REFRESH);
  }
}
const questionCtrl = new QuestionBadge(eOpenRefId.Questionnaire, CmdRedPointType.QuestionRed);

/** Questionnaire of the operators, with a reward for answering all questions. */
export const questionnaireFeature: Feature = {
  proxies: [QuestionnaireProxy],
  ways: { [eOpenRefId.Questionnaire]: 'QuestionnaireMainView' },
  badges: [questionCtrl],
  after: {
    [CmdCode.QuestionTakeReward]: (answer) => {
      viewCloser('QuestionRewardDialog', 'QuestionnaireMainView')();
      showAnswerReward(answer);
    },
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.Questionnaire]: () => QuestionnaireProxy.re.checkQuestionOpen() });
  },
};
