import { table } from '#data/ref/table';

/** Pictures of a payment puzzle, one for each tab. */
export const payPuzzleTabRef = table('payPuzzleTabRef', 'refId', {
  refId: 'int',
  desc: 'text',
  /** Amount in yuan that the player must pay within a day to complete a task. */
  payAmount: 'int',
  bigReward: 'reward',
  rewardBuyShowItemId: 'str',
  /**
   * How the view previews `bigReward`, the reward for a completed picture: 2 = the outfit on a soulmate (male
   * companion); 1, 3, 4 and 6 = item details; other values = no preview.
   */
  type: 'int',
});

/** Tasks of the payment puzzle. Each completed task unlocks one puzzle piece, which the player can then remove. */
export const payPuzzleTaskRef = table('payPuzzleTaskRef', ['tab', 'refId'], {
  refId: 'int',
  tab: 'int',
  desc: 'text',
  /** Number of days on which the player must pay `payAmount`. */
  payDays: 'int',
  reward: 'reward',
});
