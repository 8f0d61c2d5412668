import { table } from '#data/ref/table';

/** What her answers are worth. */
export const questionRef = table('questionRef', { reward: 'reward' });

/** What kinds of questions are called. */
export const questionTitleTypeRef = table('questionTitleTypeRef', { type: 'int', desc: 'text' }, 'type');

export const questionTitleRef = table(
  'questionTitleRef',
  {
    refId: 'int',
    type: 'int',
    desc: 'text',
    /** What stands in an empty field. */
    lbInput: 'text',
  },
  'refId',
);

export const questionSelectRef = table(
  'questionSelectRef',
  {
    titleId: 'int',
    selectId: 'int',
    desc: 'text',
    /** The question that this answer leads to. */
    secondaryTitleId: 'int',
  },
  'titleId',
  'selectId',
);
