import { defineConfig } from 'vite';
import { chunkPreload } from './tools/lib/chunkPreload.ts';
import { inlineConstants } from './tools/lib/inlineConstants.ts';
import { slimPixi } from './tools/lib/slimPixi.ts';

export default defineConfig({
  base: './',
  plugins: [slimPixi(), inlineConstants(), chunkPreload()],
  build: {
    target: ['es2020', 'safari15'],
    chunkSizeWarningLimit: 2000,
    assetsInlineLimit: 0,
    // The licences of bundled packages require their notice in each copy.
    license: { fileName: 'licences.txt' },
    // Load only those messages with the first screen that it uses. The others go into later chunks.
    rolldownOptions: { treeshake: { moduleSideEffects: [{ test: /\/src\/protocol\//, sideEffects: false }] } },
  },
});
