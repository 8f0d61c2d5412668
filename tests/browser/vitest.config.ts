import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: ['tests/browser/world.ts'],
    testTimeout: 240_000,
    hookTimeout: 240_000,
  },
});
