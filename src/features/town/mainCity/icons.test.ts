import { expect, it } from 'vitest';
import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';
import { EIconPosition, gridSize, iconsByPosition } from './icons';

const row = (refId: number, mainPosition: number, order: number, type = 1) =>
  ({ refId, mainPosition, order, type }) as FunctionOpenRef;

it('sorts the icons at each position by order, then by feature id', () => {
  const rows = [
    row(1320, 2, 5),
    row(1310, 2, 5),
    row(9, 2, 1),
    row(8, 0, 1),
    row(7, 1, 1, 0),
    row(6, 4, 2),
    row(5, 4, 1),
  ];
  const running: Record<number, string[]> = { 1310: ['31', '30'] };
  const places = iconsByPosition(
    rows,
    ({ refId }) => refId !== 6,
    (fnId) => running[fnId] ?? [],
  );
  const ids = (place: EIconPosition) => places[place].map(({ row, activityId }) => [row.refId, activityId]);
  expect(ids(EIconPosition.left)).toEqual([
    [9, undefined],
    [1310, '31'],
    [1310, '30'],
    [1320, undefined],
  ]);
  expect([ids(EIconPosition.right), ids(EIconPosition.rightColumn)]).toEqual([[], [[5, undefined]]]);
});

it('calculates the size of an icon grid', () => {
  expect(gridSize(7, 4, 112, 4, 10)).toEqual([112 * 4 + 12, 112 * 2 + 10]);
  expect(gridSize(0, 1, 112, 4, 10)).toEqual([0, 0]);
});
