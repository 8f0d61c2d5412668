import { existsSync } from 'node:fs';
import { readFile, rm } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { checkImports, readAllImports } from './check/imports';
import type { ReportProgress } from './lib/Progress';
import { VIEWS_TEST } from './lib/playingTests';
import { BIOME_PATH, type ProgramOptions, type ProgramResult, runProgram, runProgramWith } from './lib/runProgram';
import { progress } from './lib/terminal';
import { UserError } from './lib/UserError';
import { packedTables } from './tables/pack';
import { generateLayouts } from './ui/generate';

interface Outcome {
  passed: number;
  failed: number;
  skipped?: number;
  /** Output of the step's program. Printed only if the step failed. */
  output: string;
}

interface Step {
  readonly name: string;
  /** Folder with the tests of this step. The step is skipped if the command names only other paths. */
  readonly only?: string;
  /** Runs after the other steps, because its tests depend on timing and need free processors. */
  readonly last?: true;
  /** Checks the requirements of the step before any step runs, so that a missing program is reported at once. */
  readonly prepare?: () => Promise<unknown>;
  run(paths: readonly string[], tell: ReportProgress): Promise<Outcome>;
}

const BROWSER_TESTS = 'tests/browser';

const STEPS: readonly Step[] = [
  { name: 'types', run: checkTypes },
  { name: 'lint', run: (paths) => asOne(runProgram(BIOME_PATH, 'check', ...paths)) },
  { name: 'imports', run: checkImportRules },
  { name: 'unit tests', run: unitTests },
  {
    name: 'journeys',
    only: BROWSER_TESTS,
    last: true,
    prepare: async () => (await import('./browser/chromium')).chromiumPath(),
    run: (paths, tell) => testWithRetry(`${BROWSER_TESTS}/vitest.config.ts`, paths, tell),
  },
];

/** Runs all checks, or only those that concern the given files and folders. */
export async function run(args: readonly string[]): Promise<void> {
  const given = args.map((path) => relative('', path).replaceAll('\\', '/'));
  // The path of the project's own folder is empty.
  const paths = given.includes('') ? [] : given;
  const missing = paths.filter((path) => !existsSync(path));
  if (missing.length > 0) throw new UserError(`No such file or folder: ${missing.join(', ')}`);
  await generateLayouts();
  // Report faults in design tables first: tests would wait forever for a faulty table.
  await packedTables();
  const concerns = (only: string): boolean => paths.some((path) => path.startsWith(only) || only.startsWith(path));
  const steps = STEPS.filter(({ only }) => paths.length === 0 || !only || concerns(only));
  for (const { prepare } of steps) await prepare?.();
  const reports = (last: boolean) =>
    Promise.all(steps.filter((step) => !!step.last === last).map((step) => report(step, paths)));
  const outcomes = [...(await reports(false)), ...(await reports(true))];
  const sum = (key: 'passed' | 'failed' | 'skipped'): number => outcomes.reduce((all, one) => all + (one[key] ?? 0), 0);
  const skipped = sum('skipped');
  console.log(`${sum('passed')} passed, ${sum('failed')} failed${skipped ? `, ${skipped} skipped` : ''}`);
  if (sum('failed') > 0) process.exitCode = 1;
}

async function report({ name, run }: Step, paths: readonly string[]): Promise<Outcome> {
  const start = performance.now();
  const outcome = await progress
    .of(name, (tell) => run(paths, tell))
    .catch((error: Error) => ({ passed: 0, failed: 1, output: String(error.stack) }));
  if (outcome.failed > 0) console.log(`\n${outcome.output.trim()}\n`);
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  console.log(`${outcome.failed > 0 ? 'FAILED' : 'ok'.padEnd(6)} ${name.padEnd(10)} ${seconds.padStart(5)} s`);
  return outcome;
}

async function checkTypes(paths: readonly string[]): Promise<Outcome> {
  const { ok, output } = await runProgramWith(
    // The compiler is faster without garbage collection and on a single thread.
    { env: { GOGC: 'off', GOMEMLIMIT: '2GiB' } },
    ...(['typescript/bin/tsc', '--noEmit', '--pretty', 'false', '--singleThreaded'] as const),
    '--incremental',
    '--tsBuildInfoFile',
    '.cache/types.tsbuildinfo',
  );
  if (ok || paths.length === 0) return asOne({ ok, output });
  // Split the output into messages: each begins with an unindented line.
  const all = output.trim().split(/\n(?=\S)/);
  const errors = all.filter((error) => paths.some((path) => error.startsWith(path)));
  const others = all.filter((error) => !errors.includes(error));
  if (others.length > 0)
    console.log(`Type errors outside of the given paths: ${others.length}. The first one: ${others[0]}`);
  return asOne({ ok: errors.length === 0, output: errors.join('\n') });
}

async function checkImportRules(paths: readonly string[]): Promise<Outcome> {
  const all = checkImports(await readAllImports());
  const errors = paths.length === 0 ? all : all.filter((error) => paths.some((path) => error.startsWith(path)));
  return asOne({ ok: errors.length === 0, output: errors.join('\n') });
}

/** Folders whose views are opened by the test `VIEWS_TEST`. */
const VIEW_FOLDERS = /^src($|\/(kit|platform|features)\b)/;

/** Runs the unit tests, several files in one process. For folders, this includes the test that opens their views. */
async function unitTests(paths: readonly string[], tell: ReportProgress): Promise<Outcome> {
  const folders = paths.filter((path) => VIEW_FOLDERS.test(path) && !path.endsWith('.ts'));
  const files = folders.length > 0 ? [...paths, VIEWS_TEST] : paths;
  const viewsIn = folders.includes('src') ? '' : folders.join();
  return testWithRetry('vitest.config.ts', files, tell, { VIEWS_IN: viewsIn }, { TOGETHER: '1' });
}

/**
 * Runs the tests, then repeats each failed file in a process of its own. Prints the names of files that pass only the
 * second time.
 */
async function testWithRetry(
  config: string,
  paths: readonly string[],
  tell: ReportProgress,
  env: NodeJS.ProcessEnv = {},
  company: NodeJS.ProcessEnv = {},
): Promise<Outcome> {
  const first = await vitest(config, paths, { env: { ...env, ...company }, tell });
  if (first.failed === 0 || first.failedFiles.length === 0) return first;
  const again = await vitest(config, first.failedFiles, { env, tell });
  const shy = first.failedFiles.filter((file) => !again.failedFiles.includes(file));
  if (shy.length > 0)
    console.log(
      `Flaky: ${shy.join(', ')} failed, then passed on retry. Look for a missing wait, or state shared between test files.`,
    );
  for (const file of shy) console.log(firstErrorOf(file, first.output));
  const passed = first.passed + first.failed - again.failed;
  return { ...again, passed, skipped: first.skipped };
}

const ERROR_LINES = 25;

/** First error of a test file in Vitest's output, cut to `ERROR_LINES` lines. */
function firstErrorOf(file: string, output: string): string {
  const parts = stripVTControlCharacters(output).split(/^.*⎯{4}.*$/m);
  const error = parts.find((part) => part.includes(' FAIL ') && part.includes(file)) ?? '';
  return error.trim().split('\n', ERROR_LINES).join('\n');
}

interface TestOutcome extends Outcome {
  readonly failedFiles: readonly string[];
}

async function vitest(config: string, paths: readonly string[], more: ProgramOptions): Promise<TestOutcome> {
  const report = join('.cache', `tests.${process.pid}.${config.replaceAll('/', '.')}.json`);
  const { ok, output } = await runProgramWith(
    more,
    ...(['vitest/vitest.mjs', 'run', '--config', config, '--passWithNoTests', '--silent=passed-only'] as const),
    '--reporter=default',
    '--reporter=json',
    '--reporter=./tests/runner/Reporter.ts',
    `--outputFile.json=${report}`,
    ...paths,
  );
  const result = await readFile(report, 'utf8').then(JSON.parse, () => ({}));
  await rm(report, { force: true });
  const { numPassedTests: passed = 0, numFailedTests = 0, numPendingTests: skipped = 0, testResults = [] } = result;
  const failedFiles = (testResults as { name: string; status: string }[])
    .filter(({ status }) => status === 'failed')
    .map(({ name }) => relative('', name).replaceAll('\\', '/'));
  // A file that can't be loaded has no failed tests, but counts as a failure.
  return { passed, failed: ok ? 0 : Math.max(1, numFailedTests), skipped, output, failedFiles };
}

async function asOne(run: ProgramResult | Promise<ProgramResult>): Promise<Outcome> {
  const { ok, output } = await run;
  return { passed: ok ? 1 : 0, failed: ok ? 0 : 1, output };
}
