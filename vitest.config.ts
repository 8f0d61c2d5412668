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
    testTimeout: 20_000,
  },
});
