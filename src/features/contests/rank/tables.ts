import { table } from '#data/ref/table';

/** The boards of each kind (`type`), in order; `refId` is what the server calls the board. */
export const rankSortRef = table('RankSortRef', { refId: 'int', type: 'int', sort: 'int', name: 'text' }, 'refId');

/** What whoever leads a board (`type`) says to those who pay their respects. */
export const rankWorshipCountRef = table(
  'RankWorshipCountRef',
  { refId: 'int', type: 'int>RankSortRef', count: 'text' },
  'refId',
);
