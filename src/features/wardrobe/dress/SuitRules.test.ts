import { expect, it } from 'vitest';
import { chooseLevelUpItems, levelUpSuit, maxSuitLevel } from './SuitRules';

/** Table rows of a suit with two stages and two levels in each stage. */
const rows = [50, 100, 150, 200].map((exp, expLevel) => ({
  refId: 1,
  expLevel,
  exp,
  expStage: expLevel < 2 ? 0 : 1,
  effect: null,
}));
const [THREAD, BROCADE] = [1, 2];

it.each([
  ['enough of the first kind', { level: 0, stage: 0, curExp: 0 }, 1, [9, 9], [[THREAD, 5]]],
  [
    'the rest of the second kind',
    { level: 2, stage: 1, curExp: 0 },
    1,
    [3, 9],
    [
      [THREAD, 3],
      [BROCADE, 2],
    ],
  ],
  ['no further than the stage allows', { level: 0, stage: 0, curExp: 20 }, 10, [9, 9], [[THREAD, 3]]],
  ['nothing at the top of a stage', { level: 1, stage: 0, curExp: 0 }, 10, [9, 9], [[THREAD, 0]]],
  [
    'nothing without food',
    { level: 0, stage: 0, curExp: 0 },
    1,
    [0, 0],
    [
      [THREAD, 0],
      [BROCADE, 0],
    ],
  ],
])('chooses items for levelling up a suit: %s', (_, suit, levels, [threads, brocades], meal) => {
  const foods = [
    { itemId: THREAD, exp: 10, owned: threads! },
    { itemId: BROCADE, exp: 100, owned: brocades! },
  ];
  expect(chooseLevelUpItems(suit, rows, levels, foods).map(({ itemId, count }) => [itemId, count])).toEqual(meal);
});

it('spends experience on levels, and keeps the rest until the next stage', () => {
  const suit = { level: 0, stage: 0, curExp: 220 };
  levelUpSuit(suit, rows);
  expect([suit, maxSuitLevel(rows, 0)]).toEqual([{ level: 1, stage: 0, curExp: 170 }, 1]);
  suit.stage = 1;
  levelUpSuit(suit, rows);
  expect(suit).toEqual({ level: 2, stage: 1, curExp: 70 });
});
