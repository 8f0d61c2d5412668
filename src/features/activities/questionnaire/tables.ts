import { table } from '#data/ref/table';

/** What her answers are worth. */
export const questionRef = table('questionRef', [], { reward: 'reward' });

/** What kinds of questions are called. */
export const questionTitleTypeRef = table('questionTitleTypeRef', 'type', { type: 'int', desc: 'text' });

export const questionTitleRef = table('questionTitleRef', 'refId', {
  refId: 'int',
  type: 'int',
  desc: 'text',
  /** What stands in an empty field. */
  lbInput: 'text',
});

export const questionSelectRef = table('questionSelectRef', ['titleId', 'selectId'], {
  titleId: 'int',
  selectId: 'int',
  desc: 'text',
  /** The question that this answer leads to. */
  secondaryTitleId: 'int',
});
