import { table } from '#data/ref/table';

/** The boards of each kind (`type`), in order; `refId` is what the server calls the board. */
export const rankSortRef = table('RankSortRef', 'refId', { refId: 'int', type: 'int', sort: 'int', name: 'text' });

/** What whoever leads a board (`type`) says to those who pay their respects. */
export const rankWorshipCountRef = table('RankWorshipCountRef', 'refId', {
  refId: 'int',
  type: 'int>RankSortRef',
  count: 'text',
});
