import { table } from '#data/ref/table';

/** Rankings with their group (`type`) and the order of their tabs (`sort`). `refId` is the ranking's id in requests. */
export const rankSortRef = table('RankSortRef', 'refId', { refId: 'int', type: 'int', sort: 'int', name: 'text' });

/** Texts (`count`) with which a ranking's leader answers a player's thanks. `type` is the id of the ranking. */
export const rankWorshipCountRef = table('RankWorshipCountRef', 'refId', {
  refId: 'int',
  type: 'int>RankSortRef',
  count: 'text',
});
