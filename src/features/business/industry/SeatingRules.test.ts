import { expect, it } from 'vitest';
import { planSeating } from './SeatingRules';

/** Partner positions of a shop, by the ids of the assigned partners; 0 = empty, null = locked. */
const places = (...seated: (number | null)[]) =>
  seated.map((refId, index) => ({ index, refId: refId || -1, unlock: refId !== null }));
const moves = (list: readonly { index: number; refId: number }[]): string =>
  list.map(({ index, refId }) => `${refId}@${index}`).join(' ');

it.each([
  ['fills free places, the best first', places(0, 0, 0, 0), [7, 5, 3], '', '7@0 5@1 3@2'],
  ['leaves everybody who sits right', places(7, 5, 0, null), [7, 5, 3], '', '3@2'],
  ['does nothing when the best are there', places(7, 5, null, null), [7, 5, 3], '', ''],
  ['exchanges who is weaker', places(7, 3, null, null), [7, 5, 3], '3@1', '5@1'],
  ['lets two change places', places(5, 7, null, null), [7, 5], '5@0 7@1', '7@0 5@1'],
  ['moves somebody up from the last place', places(7, 5, 0, 3), [7, 5, 3], '3@3', '3@2'],
  ['passes a closed place by', places(0, null, 0, null), [7, 5], '', '7@0 5@2'],
  ['sends home who may not stay', places(9, null, null, null), [], '9@0', ''],
])('assigns partners: %s', (_, seats, ranked, leave, sit) => {
  const best = planSeating(seats, ranked);
  expect([moves(best.leave), moves(best.sit)]).toEqual([leave, sit]);
});
