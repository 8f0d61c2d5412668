import { resolve } from 'node:path';
import { defineConfig, type Plugin } from 'vitest/config';
import { playingTests, startingTests, VIEWS } from './tools/lib/playingTests.ts';

const { TOGETHER = '', VIEWS_IN = '', BUILT = '' } = process.env;

/** These change what stays as long as a process does: the code of a module. */
const ALONE = [
  'src/engine/SoftFocus.test.ts',
  'src/engine/text/{layout,markup}.test.ts',
  'src/features/fight/partners.test.ts',
  'src/kit/sound/MusicManager.test.ts',
  'src/platform/login/road.test.ts',
];
/** And these the whole game. */
const [PLAYING, STARTING] = [playingTests(), startingTests()];
/** Where tools/test.ts has put them together with the game, if it has. */
const built = (files: readonly string[]): string[] =>
  files.map((file) => (BUILT ? `${BUILT}/${file.replace(/ts$/, 'mjs')}` : file));
const SETUP = ['tests/headless.ts'];
const game = {
  ...(BUILT && { experimental: { viteModuleRunner: false, nodeLoader: false } }),
  setupFiles: built(SETUP),
};
const viewsIn = VIEWS_IN.split(',').filter(Boolean);
/** The views in some folders are opened where these are tested; all of them by several processes. */
const shares = viewsIn.length > 0 ? 0 : 4;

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
    // Each process would start the game for itself.
    ...(shares === 0 && { maxWorkers: 1 }),
    testTimeout: 120_000,
    hookTimeout: 120_000,
    // Callers may leave a refused request uncaught: see src/framework/net/NetRefusal.ts.
    onUnhandledError: ({ name }) => name !== 'NetRefusal',
    projects: [
      {
        extends: true,
        test: {
          name: 'together',
          setupFiles: TOGETHER ? ['tests/together.ts'] : SETUP,
          include: ['{src,world,tools,assets}/**/*.test.ts'],
          exclude: [...ALONE, ...PLAYING, ...STARTING],
          // To import the game costs more than most tests.
          isolate: !TOGETHER,
          // What waits in vain for something of an earlier file soon gets a second chance.
          ...(TOGETHER && { testTimeout: 30_000, hookTimeout: 30_000 }),
        },
      },
      { extends: true, test: { name: 'alone', include: ALONE, setupFiles: SETUP } },
      {
        extends: true,
        test: {
          ...game,
          name: 'playing',
          include: built(shares > 0 ? PLAYING : [...PLAYING, VIEWS]),
          // A start costs more than most tests: see tests/driver/play.ts.
          isolate: !TOGETHER,
          provide: { share: { index: 0, of: 1 }, viewsIn },
        },
      },
      { extends: true, test: { ...game, name: 'starting', include: built(STARTING) } },
      ...Array.from({ length: shares }, (_, index) => ({
        extends: true as const,
        test: {
          ...game,
          name: `views ${index + 1}`,
          include: built([VIEWS]),
          provide: { share: { index, of: shares }, viewsIn },
        },
      })),
    ],
  },
});
