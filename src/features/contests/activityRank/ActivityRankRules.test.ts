import { expect, it } from 'vitest';
import { assignRanks, currentDiscountTier, currentStep, tierProgress } from './ActivityRankRules';

const places = [
  { group: 1, rank: '1', reward: '', enterScore: 100 },
  { group: 1, rank: '2_3', reward: '', enterScore: 50 },
  { group: 1, rank: '4_5', reward: '', enterScore: 10 },
];

it.each([
  ['every score reaches the minimum of its rank', [300, 200, 150], [1, 2, 3]],
  ['rank 1 stays empty if no score reaches its minimum', [99, 60, 20], [2, 3, 4]],
  ['ranks 2 and 3 stay empty', [120, 40, 9], [1, 4, -1]],
  ['there are more players than ranks', [200, 200, 200, 200, 200, 200], [1, 2, 3, 4, 5, -1]],
])('assigns ranks by score: %s', (_, scores, expected) => {
  expect(assignRanks(scores, places)).toEqual(expected);
});

it.each([
  ['the first claimable goal', [1], 250, 2],
  ['the next goal to reach', [1, 2], 250, 3],
  ['the last goal if all are claimed', [1, 2, 3], 300, 3],
])('selects the score goal to show: %s', (_, taken, score, refId) => {
  const steps = [100, 200, 300].map((goal, index) => ({ refId: index + 1, goal }));
  expect(currentStep(steps, score, taken)?.refId).toBe(refId);
});

it.each([
  [7, 2, 0.35],
  [20, 5, 1],
  [25, 5, 1],
])('after %i purchases, finds the current discount tier and the progress', (bought, refId, progress) => {
  const tiers = [1, 2, 3, 4, 5].map((id) => ({ refId: id, buyLimit: 5 }));
  const countOf = (id: number): number => Math.min(5, Math.max(0, bought - 5 * (id - 1)));
  expect(currentDiscountTier(tiers, countOf)?.refId).toBe(refId);
  expect(tierProgress(tiers, bought)).toBeCloseTo(progress);
});
