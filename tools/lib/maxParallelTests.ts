import { availableParallelism, totalmem } from 'node:os';

const GIGABYTE = 2 ** 30;
/** Bytes of memory that one test process needs, including its render processes or its browser. */
const MEMORY_PER_TEST = 1.2 * GIGABYTE;
/** Bytes of memory reserved for the system, the compiler and the server of the browser tests. */
const RESERVED_MEMORY = 2 * GIGABYTE;

/** Maximum number of test files to run at the same time, limited by processors and memory. */
export function maxParallelTests(): number {
  // A container may have less memory than its machine.
  const memory = Math.min(totalmem(), process.constrainedMemory() || totalmem());
  return Math.max(1, Math.min(availableParallelism() - 1, Math.floor((memory - RESERVED_MEMORY) / MEMORY_PER_TEST)));
}
