import { table } from '#data/ref/table';

/** What the boxes of a set hold, one each. */
export const puckyRef = table('puckyRef', 'refId', { refId: 'int', round: 'int', reward: 'reward' });
