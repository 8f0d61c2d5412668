import { table } from '#data/ref/table';

/** Rewards in the boxes of each set, one row for each box. `round` is the number of the set. */
export const puckyRef = table('puckyRef', 'refId', { refId: 'int', round: 'int', reward: 'reward' });
