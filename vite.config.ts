import { defineConfig } from 'vite';
import { chunkPreload } from './tools/lib/chunkPreload.ts';
import { slimPixi } from './tools/lib/slimPixi.ts';
import { writeOut } from './tools/lib/writeOut.ts';

export default defineConfig({
  base: './',
  plugins: [slimPixi(), writeOut(), chunkPreload()],
  build: {
    target: ['es2020', 'safari15'],
    chunkSizeWarningLimit: 2000,
    assetsInlineLimit: 0,
    // Those whose packages are in it ask to be named in each copy.
    license: { fileName: 'licences.txt' },
    // Messages that the first screen doesn't name come later.
    rolldownOptions: { treeshake: { moduleSideEffects: [{ test: /\/src\/protocol\//, sideEffects: false }] } },
  },
});
