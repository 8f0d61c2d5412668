/*
 * Runs a long, repeatable mix of additions and removals against `Shelves`, checking each new box
 * against the area's edges and the boxes still held. Afterwards it empties the area and expects it
 * to be whole again.
 */
import { expect, it } from 'vitest';
import { type PixelRect, Shelves } from './Shelves';

const overlap = (a: PixelRect, b: PixelRect): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

it('packs rectangles into a fixed area without any overlap', () => {
  const shelves = new Shelves(512, 256);
  const held: PixelRect[] = [];
  // A fixed seed makes each run identical. The products stay below 2^53, so the arithmetic is
  // exact.
  let seed = 7;
  const random = (limit: number): number => {
    seed = (seed * 48271) % 2147483647;
    return seed % limit;
  };
  let refused = 0;
  for (let i = 0; i < 3000; i++) {
    if (held.length > 0 && random(5) < 2) shelves.remove(held.splice(random(held.length), 1)[0]!);
    else {
      const spot = shelves.add(10 + random(120), 10 + random(40));
      if (!spot) {
        refused++;
        continue;
      }
      expect(spot.x + spot.width).toBeLessThanOrEqual(512);
      expect(spot.y + spot.height).toBeLessThanOrEqual(256);
      expect(held.filter((other) => overlap(other, spot))).toEqual([]);
      held.push(spot);
    }
  }
  // Shows that the area really filled up at times.
  expect(refused).toBeGreaterThan(0);
  for (const spot of held) shelves.remove(spot);
  expect(shelves.isUnused).toBe(true);
  // Fits only if all gaps and shelves have merged back into one.
  expect(shelves.add(512, 256)).toMatchObject({ x: 0, y: 0 });
});
