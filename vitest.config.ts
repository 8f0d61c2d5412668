import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: [
      'src/**/*.test.ts',
      'world/**/*.test.ts',
      'tools/**/*.test.ts',
      'assets/**/*.test.ts',
      'tests/**/*.test.ts',
    ],
    exclude: ['tests/browser/**', 'node_modules/**'],
    setupFiles: ['tests/headless.ts'],
    testTimeout: 120_000,
    hookTimeout: 120_000,
    // Callers may leave a refused request uncaught: see src/framework/net/NetRefusal.ts.
    onUnhandledError: ({ name }) => name !== 'NetRefusal',
  },
});
