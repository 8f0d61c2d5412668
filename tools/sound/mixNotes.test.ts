import { expect, it } from 'vitest';
import { loudness } from './loudness';
import { mixNotes } from './mixNotes';

const bell = { by: 'bell', at: 0.9, lasts: 0.1, pitch: 0, loud: 1 } as const;
const loudest = (samples: Float32Array): number => Math.max(...samples.map(Math.abs));

it("plays the end of a loop's last note at the start of the loop", () => {
  const loop = mixNotes([bell], { rate: 8000, level: -20, loop: 1 });
  expect(loop).toHaveLength(8000);
  expect(loudest(loop.subarray(0, 800))).toBeGreaterThan(loudest(loop) / 3);
  const once = mixNotes([bell], { rate: 8000, level: -20 });
  expect(loudest(once.subarray(0, 7200))).toBe(0);
  expect(loudest(once.subarray(-80))).toBeLessThan(loudest(once) / 100);
});

it('limits the volume of loud peaks in a loop', () => {
  const plucks = [0, 0.5, 1, 1.5].map((at) => ({ by: 'zither', at, lasts: 0.4, pitch: 0, loud: 1 }) as const);
  const loop = mixNotes(plucks, { rate: 16_000, level: -12, loop: 2 });
  expect(loudest(loop)).toBeCloseTo(0.7, 2);
  expect(loudness(loop, 16_000)).toBeGreaterThan(-15);
  expect(Math.abs(loop.at(-1)!) + Math.abs(loop[0]!)).toBeLessThan(0.02);
});
