import { describe, expect, it } from 'vitest';
import { createSeededRandom, draw } from './chance';

const POOL = [
  { id: 1, weight: 90 },
  { id: 2, weight: 10 },
  { id: 3, weight: 0 },
];
const isRare = ({ id }: { id: number }): boolean => id === 3;

describe('random draw', () => {
  it('draws rows in proportion to their weights', () => {
    const won = draw(POOL, 10_000, { random: createSeededRandom('spring', 1) });
    const share = won.filter(({ id }) => id === 2).length / won.length;
    expect(share).toBeGreaterThan(0.09);
    expect(share).toBeLessThan(0.11);
    expect(won.some(isRare)).toBe(false);
    expect(draw(POOL, 10_000, { random: createSeededRandom('spring', 1) })).toEqual(won);
    expect(draw(POOL, 10_000, { random: createSeededRandom('spring', 2) })).not.toEqual(won);
  });

  it('guarantees a rare row within 40 draws, even over several calls', () => {
    const luck = { missed: 0 };
    const ten = () => draw(POOL, 10, { sure: { is: isRare, within: 40, luck } }).findIndex(isRare);
    expect([ten(), ten(), ten(), luck.missed]).toEqual([-1, -1, -1, 30]);
    expect([ten(), luck.missed]).toEqual([9, 0]);
  });

  it('draws no row twice if `without` excludes the rows drawn before', () => {
    const won = draw([{ id: 1 }, { id: 2 }, { id: 3 }], 5, { without: (row, before) => before.includes(row) });
    expect(won.map(({ id }) => id).sort()).toEqual([1, 2, 3]);
  });
});
