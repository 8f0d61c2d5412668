/*
 * Checks the rules for scores, labels and periods with fixed numbers and a fixed Monday, without
 * starting a game.
 */
import { expect, it } from 'vitest';
import '#world/kit/tables';
import {
  auditionPeriod,
  dramaPeriod,
  findPartnerBonus,
  isInPeriod,
  lineUpScore,
  matchingLabelCount,
} from './NewStarRules';

const DAY = 86_400_000;
const MONDAY = Date.UTC(2026, 5, 1);

it("adds the bonuses of backstage partners to the outfit's score", () => {
  const additionOf = (labels: number, star: number, quality: number) =>
    findPartnerBonus(labels, star, quality)?.addition;
  expect([additionOf(2, 0, 2), additionOf(3, 50, 5), additionOf(9, 0, 2)]).toEqual([300, 800, undefined]);
  // Bonuses are added up before scaling: 1000 with 500 and 250 gives 1000 * 10750 / 10000 = 1075.
  // For 1782 with 300 the product is 1835.46, which becomes 1835.
  expect([lineUpScore(1782, [300]), lineUpScore(200, [1500]), lineUpScore(1000, [500, 250])]).toEqual([
    1835, 230, 1075,
  ]);
});

it.each([
  ['3,5', '5,7,3', 2],
  ['3,5', '35', 0],
  ['', '', 0],
])('counts matching labels: "%s" wanted, "%s" owned by the partner, %i matching', (wanted, own, count) => {
  expect(matchingLabelCount(wanted, own)).toBe(count);
});

it('starts the play at the moment when the auditions end', () => {
  const friday = MONDAY + 4 * DAY;
  // Pairs the answers for auditions and play, so the Friday row shows one ending at the very
  // millisecond the other begins.
  const at = (time: number) => [auditionPeriod(MONDAY), dramaPeriod(MONDAY)].map((span) => isInPeriod(span, time));
  expect([MONDAY, friday - 1, friday, MONDAY + 7 * DAY].map(at)).toEqual([
    [true, false],
    [true, false],
    [false, true],
    [false, false],
  ]);
});
