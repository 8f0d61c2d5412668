import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdEnumActivityType, type CmdQuestionAnswer, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { grant, resolveGoods } from '#world/kit/goods';
import { questionRef, questionTitleRef } from '../tables';

interface Sheet {
  state: 'open' | 'answered' | 'paid' | 'left';
  /** Answers, saved only for the operators: the game itself doesn't read them. */
  answers: MessageBody<CmdQuestionAnswer>[];
}

const MAX_ANSWER_LENGTH = 200;

const questionnaire = activity(
  CmdEnumActivityType.Question,
  { sheet: (): Sheet => ({ state: 'open', answers: [] }) },
  {
    badge: CmdRedPointType.QuestionRed,
    lights: ({ sheet: { state } }) => ({ waits: state === 'open' || state === 'answered' }),
  },
);

/**
 * Creates the handler for submitting or declining the questionnaire. Drops duplicate answers and answers to unknown
 * questions.
 */
const finishHandler = (state: 'answered' | 'left') =>
  questionnaire.play<CmdCode.QuestionCommit | CmdCode.QuestionExit>((_, { answer }, { rows, sheet }) => {
    if (sheet.state !== 'open') throw new Refusal('这份问卷已经交上去了');
    const ids = rows(questionTitleRef).map(({ refId }) => refId);
    const answers = answer
      .filter(
        ({ questionId }, i) =>
          answer.findIndex((one) => one.questionId === questionId) === i && ids.includes(questionId),
      )
      .map((one) => ({ ...one, text: one.text.slice(0, MAX_ANSWER_LENGTH) }));
    if (state === 'answered' && answers.length === 0) throw new Refusal('还一题都没有写呢');
    Object.assign(sheet, { state, answers });
    return {};
  });

const surveyReward = (rows: RowReader) => resolveGoods(rows(questionRef)[0]?.reward ?? '');
questionnaire.owes(({ rows, sheet }) => (sheet.state === 'answered' ? surveyReward(rows) : []));

export const requestHandlers: Handlers = {
  [CmdCode.QuestionInfo]: questionnaire.always((_, __, { activityId, sheet: { state } }) => ({
    activityId,
    commit: state !== 'open',
    reward: state === 'paid' || state === 'left',
  })),
  [CmdCode.QuestionCommit]: finishHandler('answered'),
  [CmdCode.QuestionExit]: finishHandler('left'),
  [CmdCode.QuestionTakeReward]: questionnaire.always((player, _, { rows, sheet }) => {
    if (sheet.state !== 'answered') throw new Refusal('谢礼现在不能领');
    sheet.state = 'paid';
    return { reward: grant(player, surveyReward(rows)) };
  }),
};
