import { expect, it } from 'vitest';
import { gradeForScore, parseGradeThresholds, remainingRounds, scoreBarFill } from './BargainRules';

const first = parseGradeThresholds({
  refId: 1,
  scoreRange1: '200_499',
  scoreRange2: '500_849',
  scoreRange3: '850_1199',
  scoreRange4: '1200_1699',
  scoreRange5: '1700_9999',
});

it.each([
  [0, 0],
  [199, 0],
  [200, 1],
  [1199, 3],
  // Score for five cards with 210 points each and a victory over the boss (400 points): grade 4, which is S.
  [5 * 210 + 400, 4],
  [1700, 5],
])('gives a score of %i the grade %i', (score, grade) => {
  expect(gradeForScore(first, score)).toBe(grade);
});

it.each([
  [999, 0],
  [2000, 0.25],
  [2500, 0.375],
  [5000, 1],
  [9000, 1],
])('shows a score of %i as %f of the score bar', (score, fill) => {
  expect(scoreBarFill([1000, 2000, 3000, 4000, 5000], score)).toBe(fill);
});

it('adds extra rounds from cards to the remaining rounds', () => {
  expect(remainingRounds({ count: 5 }, { count: 2, addCount: 0 })).toBe(3);
  expect(remainingRounds({ count: 5 }, { count: 3, addCount: 2 })).toBe(4);
});
