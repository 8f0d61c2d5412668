import { table } from '#data/ref/table';

/** Extra rewards for watching several rewarded videos on the same day. `count` is the number of videos. */
export const adRef = table('AdRef', 'count', { count: 'int', reward: 'reward' });
