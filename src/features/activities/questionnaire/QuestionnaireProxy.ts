import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import type { AnswerSheet } from './AnswerSheet';
import { QuestionActivity } from './QuestionActivity';
import { questionRef, questionSelectRef, questionTitleRef, questionTitleTypeRef } from './tables';

type Answers = AnswerSheet['answers'];

/** State of the operators' questionnaire, which rewards players for their answers. */
export class QuestionnaireProxy extends RecordsProxy {
  static override readonly NAME: string = 'QuestionnaireProxy';
  declare static readonly re: QuestionnaireProxy;

  /** The player's progress isn't loaded in advance: the questionnaire's view requests it when it opens. */
  readonly records = createActivityRecords({
    type: CmdEnumActivityType.Question,
    tables: {
      prizes: questionRef,
      kinds: questionTitleTypeRef,
      questions: questionTitleRef,
      options: questionSelectRef,
    },
    known: () => new QuestionActivity(),
  });

  get question(): QuestionActivity | undefined {
    return this.records.get();
  }

  /** Whether to show the questionnaire's icon: until the player claims the reward or declines to answer. */
  checkQuestionOpen = (): boolean =>
    !!DynamicActivityProxy.re.getActivityVO(CmdEnumActivityType.Question)?.isOpen &&
    RPMgr.isShow(RPPathMgr.prePath(eOpenRefId.Questionnaire));

  requestQuestionInfo = () =>
    request(CmdCode.QuestionInfo, null, ({ activityId, commit, reward }) =>
      this.records.keep(activityId, { commit, reward, isKnown: true }),
    );

  requestQuestionCommit = (activityId: string, answer: Answers) =>
    request(CmdCode.QuestionCommit, { activityId, answer }, () => this.records.keep(activityId, { commit: true }));

  /** Declines to answer the questionnaire. Also marks its reward as claimed, because the player gets none. */
  requestQuestionExit = (activityId: string, answer: Answers) =>
    request(CmdCode.QuestionExit, { activityId, answer }, () =>
      this.records.keep(activityId, { commit: true, reward: true }),
    );

  requestQuestionReward = (activityId: string) =>
    request(CmdCode.QuestionTakeReward, { activityId }, () => this.records.keep(activityId, { reward: true }));
}
