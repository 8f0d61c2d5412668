import { table } from '#data/ref/table';

/** What so many films of a day bring. */
export const adRef = table('AdRef', 'count', { count: 'int', reward: 'reward' });
