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
    // Put only the protocol messages of the first screen into its chunk. Later chunks contain the others.
    rolldownOptions: { treeshake: { moduleSideEffects: [{ test: /\/src\/protocol\//, sideEffects: false }] } },
  },
});
