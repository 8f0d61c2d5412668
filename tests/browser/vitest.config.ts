import { defineConfig } from 'vitest/config';
import { maxParallelTests } from '../../tools/lib/maxParallelTests.ts';

export default defineConfig({
  test: {
    experimental: { fsModuleCache: true, fsModuleCachePath: '.cache/modules' },
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/world.ts'],
    // Each worker has its own browser.
    maxWorkers: maxParallelTests(),
    // Long timeout, only to stop tests that hang. Waiting for a missing control fails much earlier.
    testTimeout: 600_000,
    hookTimeout: 600_000,
  },
});
