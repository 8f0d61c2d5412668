import { defineConfig } from 'vite';
import { slimPixi } from './tools/lib/slimPixi.ts';
import { sureCode } from './tools/lib/sureCode.ts';
import { writeOut } from './tools/lib/writeOut.ts';

export default defineConfig({
  base: './',
  plugins: [slimPixi(), writeOut(), sureCode()],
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
