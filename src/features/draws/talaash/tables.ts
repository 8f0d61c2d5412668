import { table } from '#data/ref/table';
import { keyGifts, keyTasks } from '#kit/activity/keyTables';

/** What the cards of a round bring, one each. */
export const petActivityRewardRef = table(
  'petActivityRewardRef',
  { refId: 'int', round: 'int', reward: 'reward' },
  'refId',
);

/** For a row of the board whose four cards are open. */
export const petActivityRowRewardRef = table(
  'petActivityRowRewardRef',
  { row: 'int', round: 'int', reward: 'reward' },
  'row',
  'round',
);

/** For a column whose five cards are open. */
export const petActivityColRewardRef = table(
  'petActivityColRewardRef',
  { col: 'int', round: 'int', reward: 'reward' },
  'col',
  'round',
);

export const petActivityTaskRewardRef = keyTasks('petActivityTaskRewardRef');
export const petActivityGiftRewardRef = keyGifts('petActivityGiftRewardRef');
