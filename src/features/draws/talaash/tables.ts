import { table } from '#data/ref/table';
import { keyGiftTable, keyTaskTable } from '#kit/activity/keyTables';

/** Rewards under the cards of the pet board, with one row for each card of a round. */
export const petActivityRewardRef = table('petActivityRewardRef', 'refId', {
  refId: 'int',
  round: 'int',
  reward: 'reward',
});

/** Bonuses for opening all four cards in a row of the pet board. */
export const petActivityRowRewardRef = table('petActivityRowRewardRef', ['row', 'round'], {
  row: 'int',
  round: 'int',
  reward: 'reward',
});

/** Bonuses for opening all five cards in a column of the pet board. */
export const petActivityColRewardRef = table('petActivityColRewardRef', ['col', 'round'], {
  col: 'int',
  round: 'int',
  reward: 'reward',
});

/** Tasks that reward players with keys for the pet board. */
export const petActivityTaskRewardRef = keyTaskTable('petActivityTaskRewardRef');
/** Gifts that contain keys for the pet board. */
export const petActivityGiftRewardRef = keyGiftTable('petActivityGiftRewardRef');
