import { table } from '#data/ref/table';

/** Reward for answering the questionnaire. The questions are in `questionTitleRef`. */
export const questionRef = table('questionRef', [], { reward: 'reward' });

/** Labels of the question types, such as "multiple choice". */
export const questionTitleTypeRef = table('questionTitleTypeRef', 'type', { type: 'int', desc: 'text' });

/** Questions of the questionnaire, including follow-up questions. */
export const questionTitleRef = table('questionTitleRef', 'refId', {
  refId: 'int',
  type: 'int',
  desc: 'text',
  /** Placeholder of the question's text field. If empty, the text field shows a default placeholder. */
  lbInput: 'text',
});

/** Answers that players can choose for each question (`titleId`) of the questionnaire. */
export const questionSelectRef = table('questionSelectRef', ['titleId', 'selectId'], {
  titleId: 'int',
  selectId: 'int',
  desc: 'text',
  /** Id of the follow-up question that appears when this answer is selected; 0 for none. */
  secondaryTitleId: 'int',
});
