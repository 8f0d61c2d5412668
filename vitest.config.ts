import { resolve } from 'node:path';
import { defineConfig, type Plugin, type TestProjectInlineConfiguration } from 'vitest/config';
import { mockingTests, playingTests, startingTests, VIEWS } from './tools/lib/playingTests.ts';
import { testsAtOnce } from './tools/lib/testsAtOnce.ts';

const { TOGETHER = '', VIEWS_IN = '' } = process.env;

/** These change what stays as long as a process does: the code of a module. */
const ALONE = [
  'src/engine/SoftFocus.test.ts',
  'src/engine/text/{layout,markup}.test.ts',
  'src/features/partners/fight/partners.test.ts',
  ...mockingTests(),
];
/** And these the whole game. */
const [PLAYING, STARTING] = [playingTests(), startingTests()];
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

/** To extend the configuration in Vitest's way, it would be read again for each. */
const project = (name: string, test: TestProjectInlineConfiguration['test']): TestProjectInlineConfiguration => ({
  plugins: [listsAnew],
  // One file in place of nine hundred, which each process would read.
  resolve: { alias: { 'pixi.js': resolve('node_modules/pixi.js/dist/pixi.mjs') } },
  test: {
    name,
    runner: 'tests/runner/Runner.ts',
    setupFiles: ['tests/headless.ts'],
    // To tidy its memory often, and to share that work, costs a process more than the work.
    execArgv: ['--single-threaded', '--max-semi-space-size=32'],
    experimental: { fsModuleCache: true, fsModuleCachePath: '.cache/modules' },
    testTimeout: 120_000,
    hookTimeout: 120_000,
    ...test,
  },
});

export default defineConfig({
  test: {
    // Each process would start the game for itself.
    maxWorkers: shares === 0 ? 1 : testsAtOnce(),
    // Callers may leave a refused request uncaught: see src/framework/net/NetRefusal.ts.
    onUnhandledError: ({ name }) => name !== 'NetRefusal',
    projects: [
      project('together', {
        include: ['{src,world,tools,assets}/**/*.test.ts'],
        exclude: [...ALONE, ...PLAYING, ...STARTING],
        // To import the game costs more than most tests.
        isolate: !TOGETHER,
        // What waits in vain for something of an earlier file soon gets a second chance.
        ...(TOGETHER && { setupFiles: ['tests/together.ts'], testTimeout: 30_000, hookTimeout: 30_000 }),
      }),
      project('alone', { include: ALONE, runner: undefined }),
      project('playing', {
        include: shares > 0 ? PLAYING : [...PLAYING, VIEWS],
        // A start costs more than most tests: see tests/driver/play.ts.
        isolate: !TOGETHER,
        provide: { share: { index: 0, of: 1 }, viewsIn },
      }),
      project('starting', { include: STARTING }),
      ...Array.from({ length: shares }, (_, index) =>
        project(`views ${index + 1}`, { include: [VIEWS], provide: { share: { index, of: shares }, viewsIn } }),
      ),
    ],
  },
});
