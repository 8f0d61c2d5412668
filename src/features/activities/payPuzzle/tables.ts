import { table } from '#data/ref/table';

/** The pictures, by their tabs. */
export const payPuzzleTabRef = table('payPuzzleTabRef', 'refId', {
  refId: 'int',
  desc: 'text',
  /** What has to be paid on a day. */
  payAmount: 'int',
  bigReward: 'reward',
  rewardBuyShowItemId: 'str',
  /** What can be looked at beforehand: 2 a soulmate; 1, 3, 4 and 6 the big reward; others nothing. */
  type: 'int',
});

/** Their pieces, each with its task. */
export const payPuzzleTaskRef = table('payPuzzleTaskRef', ['tab', 'refId'], {
  refId: 'int',
  tab: 'int',
  desc: 'text',
  /** On so many days. */
  payDays: 'int',
  reward: 'reward',
});
