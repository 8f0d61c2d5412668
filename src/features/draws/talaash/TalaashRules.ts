/** Number of cards on the pet board: five rows of four. Cards are indexed row by row, from 0. */
export const BOARD_CARD_COUNT = 20;
/** Numbers of the rows on the pet board, from top to bottom. */
export const BOARD_ROWS = [1, 2, 3, 4, 5];
/** Numbers of the columns on the pet board, from left to right. */
export const BOARD_COLUMNS = [1, 2, 3, 4];

const rowOf = (index: number): number => Math.floor(index / BOARD_COLUMNS.length) + 1;
const columnOf = (index: number): number => (index % BOARD_COLUMNS.length) + 1;
const cards = Array.from({ length: BOARD_CARD_COUNT }, (_, index) => index);

/** Whether all cards of a row are open. */
export const isRowFull = (row: number, isOpen: (index: number) => boolean): boolean =>
  cards.filter((index) => rowOf(index) === row).every(isOpen);
/** Whether all cards of a column are open. */
export const isColumnFull = (column: number, isOpen: (index: number) => boolean): boolean =>
  cards.filter((index) => columnOf(index) === column).every(isOpen);

/** Finds the bonuses for full rows or columns in a round. After the table's last round, its bonuses repeat. */
export function bonusesOfRound<B extends { readonly round: number }>(rows: readonly B[], round: number): B[] {
  const last = Math.max(...rows.map((row) => row.round));
  return rows.filter((row) => row.round === Math.min(last, round));
}
