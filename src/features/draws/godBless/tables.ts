import { table } from '#data/ref/table';

/** Extra rewards for watching `count` videos on the same day. */
export const adRef = table('AdRef', 'count', { count: 'int', reward: 'reward' });
