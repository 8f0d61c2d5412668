import { table } from '#data/ref/table';

/** Pictures of a pay puzzle, one for each tab. */
export const payPuzzleTabRef = table('payPuzzleTabRef', 'refId', {
  refId: 'int',
  desc: 'text',
  /** Amount in yuan that the player must pay on one day for it to count. */
  payAmount: 'int',
  bigReward: 'reward',
  rewardBuyShowItemId: 'str',
  /** Preview of the big reward: 2 = outfit of a soulmate; 1, 3, 4 and 6 = item details; others have none. */
  type: 'int',
});

/** Tasks of the pictures. Each completed task frees a piece. */
export const payPuzzleTaskRef = table('payPuzzleTaskRef', ['tab', 'refId'], {
  refId: 'int',
  tab: 'int',
  desc: 'text',
  /** Number of days on which the player must pay `payAmount`. */
  payDays: 'int',
  reward: 'reward',
});
