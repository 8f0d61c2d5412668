import { expect, it } from 'vitest';
import { isPacked, pack, unpack } from './packedTable';

it('packs a table by columns, and what grows by its steps', () => {
  const rows = [
    { id: 1001, name: 'one', effect: [[1, 500], [2]], price: 1.5, spots: [] },
    { id: 1002, name: 'two', effect: [[1, 550], [2]], price: 2.5, spots: [] },
    { id: 1003, name: 'two', effect: [[1, 600], [2]], price: 2, spots: [7] },
  ];
  const packed = pack(Object.keys(rows[0]!), rows);
  expect(packed).toEqual({
    id: { steps: [1001, 1, 1] },
    name: ['one', 'two', 'two'],
    effect: {
      steps: [
        [[1, 500], [2]],
        [[0, 50], [0]],
        [[0, 50], [0]],
      ],
    },
    price: [1.5, 2.5, 2],
    spots: [[], [], [7]],
  });
  expect([isPacked(packed), unpack(packed)]).toEqual([true, rows]);
  expect(isPacked({ ...packed, name: ['one'] })).toBe(false);
});
