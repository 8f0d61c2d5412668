import { spawn } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { progress } from './lib/terminal';
import { UserError } from './lib/UserError';
import { checkNames } from './soak/checks';
import { parseSeeds } from './soak/seeds';

/** Plays at random, and runs the checks in `soak/checks/` with each seed. */
export async function run(
  _: readonly string[],
  { seeds: range = '1-10', checks: chosen = `${checkNames()}` }: { readonly seeds?: string; readonly checks?: string },
): Promise<void> {
  const seeds = parseSeeds(range);
  const checks = chosen.split(',');
  if (seeds.length === 0) throw new UserError(`"${range}" contains no seeds. Example: 1-50`);
  const unknown = checks.filter((check) => !checkNames().includes(check));
  if (unknown.length > 0) throw new UserError(`Unknown checks: ${unknown}. The checks are: ${checkNames()}`);
  const runs = checks.flatMap((check) => seeds.map((seed) => ({ check, seed })));
  const failed: string[] = [];
  let done = 0;
  await progress.of('Playing random runs', async (tell) => {
    const left = runs.values();
    tell(0, runs.length);
    const play = async (): Promise<void> => {
      for (const { check, seed } of left) {
        const output = await runInProcess(check, seed);
        if (output) failed.push(`--checks ${check} --seeds ${seed}`);
        if (output) console.log(`${output}\nFAILED: ${failed.at(-1)}`);
        tell(++done, runs.length);
      }
    };
    await Promise.all(Array.from({ length: Math.ceil(availableParallelism() / 2) }, play));
  });
  console.log(`${done - failed.length} of ${done} runs passed.`);
  if (failed.length === 0) return;
  console.log(`To repeat a run exactly: npm run soak -- ${failed[0]}`);
  process.exitCode = 1;
}

/** Runs a check with one seed in a separate process. Returns the output of a failed run, or an empty string. */
function runInProcess(check: string, seed: number): Promise<string> {
  const vitest = ['node_modules/vitest/vitest.mjs', 'run', 'tests/soak.test.ts', '--silent'];
  const child = spawn(process.execPath, vitest, { env: { ...process.env, CHECKS: check, SEEDS: `${seed}` } });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.on('data', (data: Buffer) => {
      output += data;
    });
  }
  return new Promise((resolve) => child.on('close', (code) => resolve(code === 0 ? '' : output.trim())));
}
