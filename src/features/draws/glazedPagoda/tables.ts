import { table } from '#data/ref/table';
import { keyGiftTable, keyTaskTable } from '#kit/activity/keyTables';

/** Rewards on each storey (`layer`) of the pagoda, displayed in the order of `sort`. */
export const glazedPagodaRewardRef = table('glazedPagodaRewardRef', 'refId', {
  refId: 'int',
  layer: 'int',
  sort: 'int',
  reward: 'reward',
});

/** Cost of one draw in the pagoda lottery. `refId` is the number of the storey. */
export const glazedPagodaCostRef = table('glazedPagodaCostRef', 'refId', { refId: 'int', cost: 'reward' });

/** Tasks that reward players with bells, which pay for draws in the pagoda lottery. */
export const glazedPagodaTaskRef = keyTaskTable('glazedPagodaTaskRef');
/** Gifts that contain bells, which pay for draws in the pagoda lottery. */
export const glazedPagodaGiftRef = keyGiftTable('glazedPagodaGiftRef');
