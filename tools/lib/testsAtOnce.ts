import { availableParallelism, totalmem } from 'node:os';

const GIGABYTE = 2 ** 30;
/** What a process of the unit tests grows to, with those that draw for it, or a journey with its browser. */
const EACH = 1.2 * GIGABYTE;
/** For the system, the compiler, and the world of the journeys. */
const OTHERS = 2 * GIGABYTE;

/** How many files are tested at once: one for each processor but one, as far as there is memory for them. */
export function testsAtOnce(): number {
  // A container may have less than its machine.
  const memory = Math.min(totalmem(), process.constrainedMemory() || totalmem());
  return Math.max(1, Math.min(availableParallelism() - 1, Math.floor((memory - OTHERS) / EACH)));
}
