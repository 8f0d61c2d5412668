import { expect, it, vi } from 'vitest';
import { loadCheck } from '../tools/soak/checks';
import { parseSeeds } from '../tools/soak/seeds';

/** Checks and seeds to run. `npm run soak` sets them to run more of each. */
const { CHECKS = 'connection', SEEDS = '1-3' } = process.env;

const runs = CHECKS.split(',').flatMap((check) => parseSeeds(SEEDS).map((seed) => ({ check, seed })));

// No timeout: each run ends after a fixed number of taps, which can take long on a busy machine.
it.each(runs)('finds no fault in the check "$check" with seed $seed', { timeout: 0 }, async ({ check, seed }) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const { findFaults } = await loadCheck(check);
  expect(await findFaults(seed)).toEqual([]);
});
