import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { defineConfig, type Plugin } from 'vitest/config';

const { TOGETHER = '', VIEWS_IN = '' } = process.env;

function testsIn(folder: string): string[] {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  return files.filter((file) => file.endsWith('.test.ts')).map((file) => join(folder, file));
}

/** These change what stays as long as a process does: the whole game, or the code of a module. */
const ALONE = [
  'tests/*.test.ts',
  'src/engine/SoftFocus.test.ts',
  'src/engine/text/{layout,markup}.test.ts',
  'src/features/fight/partners.test.ts',
  'src/kit/sound/MusicManager.test.ts',
  'src/platform/login/road.test.ts',
  ...testsIn('src').filter((file) => /driver\/(play|game)'/.test(readFileSync(file, 'utf8'))),
];
/** Opens every view of the game, or those in some folders: several processes share the work. */
const VIEWS = 'tests/views.test.ts';
const viewsIn = VIEWS_IN.split(',').filter(Boolean);
const shares = viewsIn.length > 0 ? 1 : 4;

/** Translated modules are kept from one run to the next, but for lists of files: these change with the files. */
const listsAnew: Plugin = {
  name: 'lists-anew',
  configureVitest({ experimental_defineCacheKeyGenerator: keyOf }) {
    keyOf(({ sourceCode }) => (sourceCode.includes('import.meta.glob') ? false : undefined));
  },
};

export default defineConfig({
  plugins: [listsAnew],
  // One file in place of nine hundred, which each process would read.
  resolve: { alias: { 'pixi.js': resolve('node_modules/pixi.js/dist/pixi.mjs') } },
  test: {
    experimental: { fsModuleCache: true, fsModuleCachePath: '.cache/modules' },
    setupFiles: ['tests/headless.ts'],
    testTimeout: 120_000,
    hookTimeout: 120_000,
    // Callers may leave a refused request uncaught: see src/framework/net/NetRefusal.ts.
    onUnhandledError: ({ name }) => name !== 'NetRefusal',
    projects: [
      {
        extends: true,
        test: {
          name: 'together',
          include: ['{src,world,tools,assets}/**/*.test.ts'],
          exclude: ALONE,
          // To import the game costs more than most tests.
          isolate: !TOGETHER,
          // What waits in vain for something of an earlier file soon gets a second chance.
          ...(TOGETHER && { testTimeout: 30_000, hookTimeout: 30_000 }),
        },
      },
      { extends: true, test: { name: 'alone', include: ALONE, exclude: [VIEWS] } },
      ...Array.from({ length: shares }, (_, index) => ({
        extends: true as const,
        test: { name: `views ${index + 1}`, include: [VIEWS], provide: { share: { index, of: shares }, viewsIn } },
      })),
    ],
  },
});
