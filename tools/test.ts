import { spawn } from 'node:child_process';
import { readFile, rm } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { checkImports, readSources } from './check/imports';
import { generateLayouts } from './ui/generate';

interface Outcome {
  passed: number;
  failed: number;
  skipped?: number;
  /** Shown when something failed. */
  output: string;
}

interface Step {
  readonly name: string;
  /** Where it looks when it is not asked for a folder; it sits out when it is asked for another one. */
  readonly only?: string;
  run(paths: readonly string[]): Promise<Outcome>;
}

const BROWSER_TESTS = 'tests/browser';

const STEPS: readonly Step[] = [
  { name: 'types', run: checkTypes },
  { name: 'lint', run: (paths) => asOne(command('@biomejs/biome/bin/biome', 'check', ...paths)) },
  { name: 'imports', run: checkRooms },
  { name: 'unit tests', run: (paths) => vitest('vitest.config.ts', paths) },
  { name: 'journeys', only: BROWSER_TESTS, run: (paths) => vitest(`${BROWSER_TESTS}/vitest.config.ts`, paths) },
];

/** Everything that must hold, or what concerns the given files and folders. */
export async function run(args: readonly string[]): Promise<void> {
  const paths = args.map((path) => relative('', path).replaceAll('\\', '/'));
  await generateLayouts();
  const steps = STEPS.filter(({ only }) => paths.length === 0 || !only || paths.some((path) => path.startsWith(only)));
  const outcomes = await Promise.all(steps.map((step) => report(step, paths)));
  const sum = (key: 'passed' | 'failed' | 'skipped'): number => outcomes.reduce((all, one) => all + (one[key] ?? 0), 0);
  const skipped = sum('skipped');
  console.log(`${sum('passed')} passed, ${sum('failed')} failed${skipped ? `, ${skipped} skipped` : ''}`);
  if (sum('failed') > 0) process.exitCode = 1;
}

async function report({ name, run }: Step, paths: readonly string[]): Promise<Outcome> {
  const start = performance.now();
  const outcome = await run(paths).catch((error: Error) => ({ passed: 0, failed: 1, output: String(error.stack) }));
  if (outcome.failed > 0) console.log(`\n${outcome.output.trim()}\n`);
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  console.log(`${outcome.failed > 0 ? 'FAILED' : 'ok'.padEnd(6)} ${name.padEnd(10)} ${seconds.padStart(5)} s`);
  return outcome;
}

async function checkTypes(paths: readonly string[]): Promise<Outcome> {
  const { ok, output } = await command('typescript/bin/tsc', '--noEmit', '--pretty', 'false');
  if (ok || paths.length === 0) return asOne({ ok, output });
  // An error goes on in the indented lines below it.
  const errors = output.split(/\n(?=\S)/).filter((error) => paths.some((path) => error.startsWith(path)));
  return asOne({ ok: errors.length === 0, output: errors.join('\n') });
}

async function checkRooms(paths: readonly string[]): Promise<Outcome> {
  const all = checkImports(await readSources());
  const errors = paths.length === 0 ? all : all.filter((error) => paths.some((path) => error.startsWith(path)));
  return asOne({ ok: errors.length === 0, output: errors.join('\n') });
}

async function vitest(config: string, paths: readonly string[]): Promise<Outcome> {
  const report = join('.cache', `tests.${process.pid}.${config.replaceAll('/', '.')}.json`);
  const { ok, output } = await command(
    ...['vitest/vitest.mjs', 'run', '--config', config, '--passWithNoTests', '--silent=passed-only'],
    ...['--reporter=default', '--reporter=json', `--outputFile.json=${report}`, ...paths],
  );
  const result = await readFile(report, 'utf8').then(JSON.parse, () => ({}));
  await rm(report, { force: true });
  const { numPassedTests: passed = 0, numFailedTests = 0, numPendingTests: skipped = 0 } = result;
  // A file that doesn't even load has no test that fails.
  return { passed, failed: ok ? 0 : Math.max(1, numFailedTests), skipped, output };
}

interface Run {
  ok: boolean;
  output: string;
}

/** Runs the program of an installed package. */
function command(program: string, ...args: string[]): Promise<Run> {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, [join('node_modules', program), ...args]);
    let output = '';
    const add = (data: Buffer): void => {
      output += data;
    };
    child.stdout.on('data', add);
    child.stderr.on('data', add);
    child.on('error', reject);
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}

async function asOne(run: Run | Promise<Run>): Promise<Outcome> {
  const { ok, output } = await run;
  return { passed: ok ? 1 : 0, failed: ok ? 0 : 1, output };
}
