/** Number of cards: five rows of four, indexed from 0, row by row. */
export const BOARD_CARDS = 20;
export const BOARD_ROWS = [1, 2, 3, 4, 5];
export const BOARD_COLUMNS = [1, 2, 3, 4];

const rowOf = (index: number): number => Math.floor(index / BOARD_COLUMNS.length) + 1;
const columnOf = (index: number): number => (index % BOARD_COLUMNS.length) + 1;
const cards = Array.from({ length: BOARD_CARDS }, (_, index) => index);

/** Whether all cards of a row are open. */
export const isRowFull = (row: number, isOpen: (index: number) => boolean): boolean =>
  cards.filter((index) => rowOf(index) === row).every(isOpen);
export const isColumnFull = (column: number, isOpen: (index: number) => boolean): boolean =>
  cards.filter((index) => columnOf(index) === column).every(isOpen);

/** Returns the bonuses of a round. Rounds beyond the last one in the table repeat its bonuses. */
export function bonusesOfRound<B extends { readonly round: number }>(rows: readonly B[], round: number): B[] {
  const last = Math.max(...rows.map((row) => row.round));
  return rows.filter((row) => row.round === Math.min(last, round));
}
