import { table } from '#data/ref/table';

/** Rankings by group (`type`), in display order. `refId` is the id of the ranking in requests. */
export const rankSortRef = table('RankSortRef', 'refId', { refId: 'int', type: 'int', sort: 'int', name: 'text' });

/** Replies of a ranking's leader to players who say thanks. `type` is the id of the ranking. */
export const rankWorshipCountRef = table('RankWorshipCountRef', 'refId', {
  refId: 'int',
  type: 'int>RankSortRef',
  count: 'text',
});
