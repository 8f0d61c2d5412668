import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    experimental: { fsModuleCache: true, fsModuleCachePath: '.cache/modules' },
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/world.ts'],
    // Each has a browser.
    maxWorkers: Math.max(1, availableParallelism() - 1),
    // For what hangs. Whoever waits in vain for a control is told so much earlier, and a busy machine takes its time.
    testTimeout: 600_000,
    hookTimeout: 600_000,
  },
});
