import { placedIcon } from './posters';
import { brass, shadedPath, shadedRect } from './solids';
import { type Art, art, blurred, drawEach, drawMany, ellipse } from './svg';

interface Heap {
  /** Number of diamonds in each row, from the bottom up. */
  readonly rows: readonly number[];
  readonly size: number;
  readonly holder: 'none' | 'dish' | 'chest';
}

const heaps: readonly Heap[] = [
  { rows: [1], size: 1.5, holder: 'none' },
  { rows: [2, 1], size: 1, holder: 'none' },
  { rows: [3, 2, 1], size: 0.78, holder: 'none' },
  { rows: [4, 3, 2], size: 0.62, holder: 'dish' },
  { rows: [4, 3, 2], size: 0.62, holder: 'chest' },
  { rows: [5, 4, 3, 2], size: 0.6, holder: 'chest' },
];

const holders: Readonly<Record<Heap['holder'], string>> = {
  none: '',
  dish: shadedPath('M26 140H214Q204 176 158 178H82Q36 176 26 140Z', brass, 40),
  chest:
    shadedRect(30, 128, 180, 54, 12, '#c9784a') +
    shadedRect(24, 122, 192, 16, 8, brass) +
    drawEach([58, 170], (x) => shadedRect(x, 124, 14, 58, 5, brass)) +
    shadedRect(106, 130, 28, 32, 8, brass),
};

/** Picture of a diamond pack in the shop, 240 x 190: from a single diamond (`step` 1) to an overfull chest (6). */
export function diamondHeap(step: number): Art {
  const { rows, size, holder } = heaps[Math.min(heaps.length, Math.max(1, step)) - 1]!;
  const ground = holder === 'none' ? 178 : 146;
  const stones = rows.map((count, row) =>
    drawMany(count, (i) => {
      const side = i - (count - 1) / 2;
      const lean = side * 9 + ((i + row) % 2 ? 6 : -6);
      return placedIcon('diamond', 120 + side * 62 * size, ground - (44 + row * 46) * size, size, lean);
    }),
  );
  return art(240, 190, ellipse(120, 178, 96, 9, '#6a3b4540', blurred(4)) + stones.reverse().join('') + holders[holder]);
}
