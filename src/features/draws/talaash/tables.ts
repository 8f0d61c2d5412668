import { table } from '#data/ref/table';
import { keyGifts, keyTasks } from '#kit/activity/keyTables';

/** What the cards of a round bring, one each. */
export const petActivityRewardRef = table('petActivityRewardRef', 'refId', {
  refId: 'int',
  round: 'int',
  reward: 'reward',
});

/** For a row of the board whose four cards are open. */
export const petActivityRowRewardRef = table('petActivityRowRewardRef', ['row', 'round'], {
  row: 'int',
  round: 'int',
  reward: 'reward',
});

/** For a column whose five cards are open. */
export const petActivityColRewardRef = table('petActivityColRewardRef', ['col', 'round'], {
  col: 'int',
  round: 'int',
  reward: 'reward',
});

export const petActivityTaskRewardRef = keyTasks('petActivityTaskRewardRef');
export const petActivityGiftRewardRef = keyGifts('petActivityGiftRewardRef');
