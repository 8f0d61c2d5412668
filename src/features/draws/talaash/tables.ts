import { table } from '#data/ref/table';
import { keyGiftTable, keyTaskTable } from '#kit/activity/keyTables';

/** Rewards under the cards of each round, one row for each card. */
export const petActivityRewardRef = table('petActivityRewardRef', 'refId', {
  refId: 'int',
  round: 'int',
  reward: 'reward',
});

/** Bonuses for rows of the board whose four cards are open. */
export const petActivityRowRewardRef = table('petActivityRowRewardRef', ['row', 'round'], {
  row: 'int',
  round: 'int',
  reward: 'reward',
});

/** Bonuses for columns of the board whose five cards are open. */
export const petActivityColRewardRef = table('petActivityColRewardRef', ['col', 'round'], {
  col: 'int',
  round: 'int',
  reward: 'reward',
});

export const petActivityTaskRewardRef = keyTaskTable('petActivityTaskRewardRef');
export const petActivityGiftRewardRef = keyGiftTable('petActivityGiftRewardRef');
