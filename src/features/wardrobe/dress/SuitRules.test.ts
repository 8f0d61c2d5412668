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
  ['only the first kind if the player owns enough', { level: 0, stage: 0, curExp: 0 }, 1, [9, 9], [[THREAD, 5]]],
  [
    'the second kind for the missing experience',
    { level: 2, stage: 1, curExp: 0 },
    1,
    [3, 9],
    [
      [THREAD, 3],
      [BROCADE, 2],
    ],
  ],
  ['no more than the stage of the suit allows', { level: 0, stage: 0, curExp: 20 }, 10, [9, 9], [[THREAD, 3]]],
  ['none at the maximum level of the stage', { level: 1, stage: 0, curExp: 0 }, 10, [9, 9], [[THREAD, 0]]],
  [
    'none if the player owns none',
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

it('keeps experience beyond the maximum level of a stage for the next stage', () => {
  const suit = { level: 0, stage: 0, curExp: 220 };
  levelUpSuit(suit, rows);
  expect([suit, maxSuitLevel(rows, 0)]).toEqual([{ level: 1, stage: 0, curExp: 170 }, 1]);
  suit.stage = 1;
  levelUpSuit(suit, rows);
  expect(suit).toEqual({ level: 2, stage: 1, curExp: 70 });
});
