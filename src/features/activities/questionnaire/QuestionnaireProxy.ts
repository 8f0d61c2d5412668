import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { activityRecords } from '#features/activities/activity/ActivityRecords';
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

/** What the operators would like to know of her. */
export class QuestionnaireProxy extends RecordsProxy {
  static override readonly NAME: string = 'QuestionnaireProxy';
  declare static readonly re: QuestionnaireProxy;

  /** They are asked for when she opens the questionnaire. */
  readonly records = activityRecords({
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

  /** The server lights its badge as long as it waits for her. */
  checkQuestionOpen = (): boolean =>
    !!DynamicActivityProxy.re.getActivityVO(CmdEnumActivityType.Question)?.isOpen &&
    RPMgr.isShow(RPPathMgr.prePath(eOpenRefId.Questionnaire));

  requestQuestionInfo = () =>
    request(CmdCode.QuestionInfo, null, ({ activityId, commit, reward }) =>
      this.records.keep(activityId, { commit, reward, isKnown: true }),
    );

  requestQuestionCommit = (activityId: string, answer: Answers) =>
    request(CmdCode.QuestionCommit, { activityId, answer }, () => this.records.keep(activityId, { commit: true }));

  /** She doesn't want to answer: there is nothing to thank her for. */
  requestQuestionExit = (activityId: string, answer: Answers) =>
    request(CmdCode.QuestionExit, { activityId, answer }, () =>
      this.records.keep(activityId, { commit: true, reward: true }),
    );

  requestQuestionReward = (activityId: string) =>
    request(CmdCode.QuestionTakeReward, { activityId }, () => this.records.keep(activityId, { reward: true }));
}
