import { describe, expect, it } from 'vitest';
import * as geometry from './geometry';
import { overLength, overLengthChange } from './MathUtil';
import { toPercent } from './NumberFormat';
import { randomInts } from './randomInts';
import { leftTime2 } from './TimerUtils';
import { restrict } from './textLength';

const functions = { ...geometry, overLength, overLengthChange, toPercent, leftTime2, restrict };

const [O, UP, LEFT] = [
  { x: 0, y: 0 },
  { x: 0, y: -1 },
  { x: -1, y: 0 },
];
const rect = (x: number, y: number, width: number, height: number) => ({ x, y, width, height });
const SQUARE = [
  [0, 0],
  [10, 0],
  [10, 10],
  [0, 10],
];
/** Arrow head that points to the right, with a notch in its left side. */
const ARROW = [
  [0, 0],
  [10, 5],
  [0, 10],
  [5, 5],
];

it.each<[keyof typeof functions, readonly unknown[], unknown]>([
  ['getAngle3', [O, UP], -90],
  ['getAngle3', [{ x: 1, y: 1 }, O], -135],
  ['getAngle', [O, UP], 0],
  ['getAngle', [O, LEFT], 270],
  ['getAngle', [O, { x: -1e-20, y: -1 }], 0],
  ['getPointSide', [UP, LEFT, O], 1],
  ['getPointSide', [LEFT, UP, O], -1],
  ['pNormalize', [{ x: 0, y: -4 }], UP],
  ['pNormalize', [O], O],
  [
    'pDistance',
    [
      { x: 1, y: 1 },
      { x: 4, y: 5 },
    ],
    5,
  ],

  ['isInCircle', [{ x: 3, y: 4 }, O, 5], true],
  ['isInCircle', [{ x: 3, y: 4 }, O, 4.9], false],
  // `atan2` jumps from 180 to -180 degrees between these points, left of the centre.
  ['isInSector', [{ x: -5, y: 0.1 }, O, { x: -5, y: -0.1 }, 10, 10], true],
  ['isInSector', [{ x: -5, y: 1 }, O, { x: -5, y: -1 }, 10, 10], false],
  ['isInSector', [{ x: -50, y: 0 }, O, LEFT, 10, 10], false],
  ['isInSector', [O, O, UP, 10, 10], true],
  ['containsRect', [rect(0, 0, 10, 10), rect(5, 5, 5, 5)], true],
  ['containsRect', [rect(0, 0, 10, 10), rect(5, 5, 6, 5)], false],
  ['containsRect', [rect(0, 0, 10, 10), rect(-1, 0, 5, 5)], false],
  ['inPolygon', [SQUARE, { x: 5, y: 5 }], true],
  ['inPolygon', [SQUARE, { x: 11, y: 5 }], false],
  ['inPolygon', [SQUARE, { x: 5, y: 0 }], false],
  ['inPolygon', [ARROW, { x: 3, y: 5 }], false],
  ['inPolygon', [ARROW, { x: 6, y: 5 }], true],

  ['overLength', [99_999], '99999'],
  ['overLength', [123_456], '12.3万'],
  ['overLength', [100_000_000], '10000万'],
  ['overLength', [250_000_000], '2.5亿'],
  ['overLengthChange', [12_999], '1.2万'],
  ['toPercent', [0.5], '50.00%'],
  ['toPercent', [0.125, 1], '12.5%'],
  ['toPercent', [1], '1%'],
  ['restrict', ['一二三四五', 4], '一二三四...'],
  ['restrict', ['一二三四', 4], '一二三四'],
  ['restrict', ['梅🌸🌸🌸', 2], '梅🌸...'],
  ['leftTime2', [0], '0s'],
  ['leftTime2', [45], '45s'],
  ['leftTime2', [65], '1m 05s'],
  ['leftTime2', [3_605], '1h 05s'],
  ['leftTime2', [3_725], '1h 02m'],
  ['leftTime2', [97_200], '1d 03h'],
])('%s called with %j returns %j', (name, values, result) => {
  expect((functions[name] as (...values: readonly unknown[]) => unknown)(...values)).toEqual(result);
});

describe('randomInts', () => {
  it('splits a total into positive integers that add up to it', () => {
    for (let i = 0; i < 1000; i++) {
      const [total, count] = [10 + (i % 90), 1 + (i % 10)];
      const parts = randomInts(total, count);
      expect([parts.length, parts.reduce((sum, part) => sum + part, 0)]).toEqual([count, total]);
      expect(Math.min(...parts)).toBeGreaterThan(0);
    }
  });

  it.each([
    [3, 4],
    [3.5, 2],
    [3, 0],
  ])('throws instead of splitting %d into %d parts', (total, count) => {
    expect(() => randomInts(total, count)).toThrow(RangeError);
  });
});
