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

/** Questionnaire of the operators, with a reward for answering. */
export class QuestionnaireProxy extends RecordsProxy {
  static override readonly NAME: string = 'QuestionnaireProxy';
  declare static readonly re: QuestionnaireProxy;

  /** Has no `ask`: the view requests the player's progress when it opens. */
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

  /**
   * Whether the main city shows the icon. The server lights the badge until the reward is claimed or the player
   * declines.
   */
  checkQuestionOpen = (): boolean =>
    !!DynamicActivityProxy.re.getActivityVO(CmdEnumActivityType.Question)?.isOpen &&
    RPMgr.isShow(RPPathMgr.prePath(eOpenRefId.Questionnaire));

  requestQuestionInfo = () =>
    request(CmdCode.QuestionInfo, null, ({ activityId, commit, reward }) =>
      this.records.keep(activityId, { commit, reward, isKnown: true }),
    );

  requestQuestionCommit = (activityId: string, answer: Answers) =>
    request(CmdCode.QuestionCommit, { activityId, answer }, () => this.records.keep(activityId, { commit: true }));

  /** Declines to answer. There is no reward then, so it counts as claimed. */
  requestQuestionExit = (activityId: string, answer: Answers) =>
    request(CmdCode.QuestionExit, { activityId, answer }, () =>
      this.records.keep(activityId, { commit: true, reward: true }),
    );

  requestQuestionReward = (activityId: string) =>
    request(CmdCode.QuestionTakeReward, { activityId }, () => this.records.keep(activityId, { reward: true }));
}
