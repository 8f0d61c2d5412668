import { table } from '#data/ref/table';
import { keyGifts, keyTasks } from '#kit/activity/keyTables';

/** What lies on the storeys of the pagoda, in the order of `sort`. */
export const glazedPagodaRewardRef = table(
  'glazedPagodaRewardRef',
  { refId: 'int', layer: 'int', sort: 'int', reward: 'reward' },
  'refId',
);

/** What a draw costs, by storey. */
export const glazedPagodaCostRef = table('glazedPagodaCostRef', { refId: 'int', cost: 'reward' }, 'refId');

export const glazedPagodaTaskRef = keyTasks('glazedPagodaTaskRef');
export const glazedPagodaGiftRef = keyGifts('glazedPagodaGiftRef');
