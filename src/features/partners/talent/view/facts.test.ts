import { expect, it } from 'vitest';
import { fullRow } from '#data/ref/table';
import { talentRef } from '../tables';
import { innateAttributes } from './facts';

it.each([
  ['one column for each attribute', { operate: 20, minAtk: 40, maxAtk: 60, minHp: 400, maxHp: 600 }],
  [
    'a list in the `effect` column',
    {
      effect: [
        [1, 20, 0],
        [2, 40, 0],
        [3, 60, 0],
        [4, 400, 0],
        [5, 600, 0],
      ],
    },
  ],
])("reads a partner's initial attributes from the design row: %s", (_, columns) => {
  expect(innateAttributes(fullRow(talentRef, columns))).toEqual({ operate: 20, atk: '40-60', hp: '400-600' });
});
