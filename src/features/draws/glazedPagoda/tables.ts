import { table } from '#data/ref/table';
import { keyGifts, keyTasks } from '#kit/activity/keyTables';

/** What lies on the storeys of the pagoda, in the order of `sort`. */
export const glazedPagodaRewardRef = table('glazedPagodaRewardRef', 'refId', {
  refId: 'int',
  layer: 'int',
  sort: 'int',
  reward: 'reward',
});

/** What a draw costs, by storey. */
export const glazedPagodaCostRef = table('glazedPagodaCostRef', 'refId', { refId: 'int', cost: 'reward' });

export const glazedPagodaTaskRef = keyTasks('glazedPagodaTaskRef');
export const glazedPagodaGiftRef = keyGifts('glazedPagodaGiftRef');
