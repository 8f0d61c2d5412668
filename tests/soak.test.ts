import { expect, it, vi } from 'vitest';
import { play } from '../tools/soak/play';
import { readSeeds } from '../tools/soak/seeds';

/** `npm run soak -- --seeds 1-50` plays more of them. */
it.each(readSeeds(process.env.SEEDS ?? '1-3'))('client and world agree after run %i', async (seed) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const { found, faults } = await play(seed);
  expect(found, `after ${faults}`).toEqual([]);
});
