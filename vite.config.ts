import { defineConfig } from 'vite';

export default defineConfig({
  base: './',
  build: {
    target: 'es2020',
    chunkSizeWarningLimit: 2000,
    assetsInlineLimit: 0,
    // Messages that the first screen doesn't name come later.
    rolldownOptions: { treeshake: { moduleSideEffects: [{ test: /\/src\/protocol\//, sideEffects: false }] } },
  },
});
