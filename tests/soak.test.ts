import { expect, it, vi } from 'vitest';
import { playRandomly } from '../tools/soak/playRandomly';
import { parseSeeds } from '../tools/soak/seeds';

/** Each seed makes one test that taps random controls. `npm run soak -- --seeds 1-50` runs more of them. */
const seeds = parseSeeds(process.env.SEEDS ?? '1-3');

// No timeout: each run ends after a fixed number of taps, which can take long on a busy machine.
it.each(seeds)(
  'leaves equal data in client and server after random play with seed %i',
  { timeout: 0 },
  async (seed) => {
    vi.spyOn(console, 'info').mockImplementation(() => {});
    const { found, faults } = await playRandomly(seed);
    expect(found, `after ${faults}`).toEqual([]);
  },
);
