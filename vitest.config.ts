import { resolve } from 'node:path';
import { defineConfig, type Plugin, type TestProjectInlineConfiguration } from 'vitest/config';
import { maxParallelTests } from './tools/lib/maxParallelTests.ts';
import { mockingTests, playingTests, selfStartingTests, VIEWS_TEST } from './tools/lib/playingTests.ts';

const { TOGETHER = '', VIEWS_IN = '' } = process.env;

/** Tests that change module state, or that fail if other tests have changed it. Each file runs in its own process. */
const ALONE = [
  'src/engine/SoftFocus.test.ts',
  'src/engine/text/{layout,markup}.test.ts',
  'src/features/partners/fight/partners.test.ts',
  ...mockingTests(),
];
const [PLAYING, STARTING] = [playingTests(), selfStartingTests()];
const viewsIn = VIEWS_IN.split(',').filter(Boolean);
/**
 * Number of processes for the test that opens all views. 0 if `VIEWS_IN` limits the test to some folders: the project
 * "playing" then runs it.
 */
const viewProcessCount = viewsIn.length > 0 ? 0 : 4;

/**
 * Excludes modules with `import.meta.glob` from the cache of transformed modules: their code depends on which files
 * exist.
 */
const noGlobCache: Plugin = {
  name: 'lists-anew',
  configureVitest({ experimental_defineCacheKeyGenerator: keyOf }) {
    keyOf(({ sourceCode }) => (sourceCode.includes('import.meta.glob') ? false : undefined));
  },
};

/** Creates a project with the common settings. Vitest's own `extends` would load this file again for each project. */
const project = (name: string, test: TestProjectInlineConfiguration['test']): TestProjectInlineConfiguration => ({
  plugins: [noGlobCache],
  // Load the bundled PixiJS: one file instead of hundreds of modules for each process.
  resolve: { alias: { 'pixi.js': resolve('node_modules/pixi.js/dist/pixi.mjs') } },
  test: {
    name,
    runner: 'tests/runner/Runner.ts',
    setupFiles: ['tests/headless.ts'],
    // Run the garbage collector less often and on one thread: both save processor time.
    execArgv: ['--single-threaded', '--max-semi-space-size=32'],
    experimental: { fsModuleCache: true, fsModuleCachePath: '.cache/modules' },
    testTimeout: 120_000,
    hookTimeout: 120_000,
    ...test,
  },
});

export default defineConfig({
  test: {
    // If `VIEWS_IN` is set, use one process: each further process would have to start the game first.
    maxWorkers: viewProcessCount === 0 ? 1 : maxParallelTests(),
    // Ignore refused requests: callers may leave them uncaught, see src/framework/net/NetRefusal.ts.
    onUnhandledError: ({ name }) => name !== 'NetRefusal',
    projects: [
      project('together', {
        include: ['{src,world,tools,assets}/**/*.test.ts'],
        exclude: [...ALONE, ...PLAYING, ...STARTING],
        // Test files share a process, because importing the game takes longer than most tests.
        isolate: !TOGETHER,
        // Give up on hanging tests sooner: `tools/test.ts` repeats failed test files, each in a process of its own.
        ...(TOGETHER && { setupFiles: ['tests/together.ts'], testTimeout: 30_000, hookTimeout: 30_000 }),
      }),
      project('alone', { include: ALONE, runner: undefined }),
      project('playing', {
        include: viewProcessCount > 0 ? PLAYING : [...PLAYING, VIEWS_TEST],
        // Test files share a running client, because starting it takes longer than most tests. See
        // tests/driver/play.ts.
        isolate: !TOGETHER,
        provide: { share: { index: 0, of: 1 }, viewsIn },
      }),
      project('starting', { include: STARTING }),
      ...Array.from({ length: viewProcessCount }, (_, index) =>
        project(`views ${index + 1}`, {
          include: [VIEWS_TEST],
          provide: { share: { index, of: viewProcessCount }, viewsIn },
        }),
      ),
    ],
  },
});
