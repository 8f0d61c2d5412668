import { defineConfig } from 'vitest/config';
import { testsAtOnce } from '../../tools/lib/testsAtOnce.ts';

export default defineConfig({
  test: {
    experimental: { fsModuleCache: true, fsModuleCachePath: '.cache/modules' },
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/world.ts'],
    // Each has a browser.
    maxWorkers: testsAtOnce(),
    // For what hangs. Whoever waits in vain for a control is told so much earlier, and a busy machine takes its time.
    testTimeout: 600_000,
    hookTimeout: 600_000,
  },
});
