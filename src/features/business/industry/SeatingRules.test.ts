/*
 * Runs `planSeating` on small made-up shops and compares the planned departures and arrivals,
 * written as short strings, with the expected ones.
 */
import { expect, it } from 'vitest';
import { planSeating } from './SeatingRules';

/** Creates a shop's partner positions from the ids of the partners in them; 0 = empty, null = locked. */
const places = (...seated: (number | null)[]) =>
  seated.map((refId, index) => ({ index, refId: refId || -1, unlock: refId !== null }));
/**
 * Writes each move as partner@position, so "7@0 5@1" puts partner 7 in position 0 and partner 5 in
 * position 1; an empty list gives ''.
 */
const moves = (list: readonly { index: number; refId: number }[]): string =>
  list.map(({ index, refId }) => `${refId}@${index}`).join(' ');

// Ranks count unlocked positions only: with position 1 locked, the second-best partner, 5, goes to
// position 2.
it.each([
  ['fills empty positions, the best partner first', places(0, 0, 0, 0), [7, 5, 3], '', '7@0 5@1 3@2'],
  ['keeps partners who already have the right position', places(7, 5, 0, null), [7, 5, 3], '', '3@2'],
  ['changes nothing if the best partners are assigned', places(7, 5, null, null), [7, 5, 3], '', ''],
  ['replaces a weaker partner', places(7, 3, null, null), [7, 5, 3], '3@1', '5@1'],
  ['swaps two partners', places(5, 7, null, null), [7, 5], '5@0 7@1', '7@0 5@1'],
  ['moves a partner up from the last position', places(7, 5, 0, 3), [7, 5, 3], '3@3', '3@2'],
  ['skips a locked position', places(0, null, 0, null), [7, 5], '', '7@0 5@2'],
  ['removes an unavailable partner', places(9, null, null, null), [], '9@0', ''],
])('assigns the best partners to a shop: %s', (_, seats, ranked, leave, sit) => {
  const best = planSeating(seats, ranked);
  // One comparison covers both lists, so a failure shows them together.
  expect([moves(best.leave), moves(best.sit)]).toEqual([leave, sit]);
});
