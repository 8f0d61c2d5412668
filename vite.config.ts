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
    // Add the licence notices of all bundled packages to the build: their licences require this.
    license: { fileName: 'licences.txt' },
    // Load only the protocol messages that the first screen uses together with it. The others go into later chunks.
    rolldownOptions: { treeshake: { moduleSideEffects: [{ test: /\/src\/protocol\//, sideEffects: false }] } },
  },
});
