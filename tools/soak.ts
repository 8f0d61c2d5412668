import { spawn } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { progress } from './lib/terminal';
import { UserError } from './lib/UserError';
import { parseSeeds } from './soak/seeds';

/** Plays with random taps over an unreliable connection, then compares the data of client and server. */
export async function run([option = '--seeds', text = '1-50']: readonly string[]): Promise<void> {
  const seeds = parseSeeds(text);
  if (option !== '--seeds' || seeds.length === 0) throw new UserError('Usage: npm run soak -- --seeds 1-50');
  const failed: number[] = [];
  let done = 0;
  await progress.of('Playing random runs', async (tell) => {
    const left = seeds.values();
    tell(0, seeds.length);
    const play = async (): Promise<void> => {
      for (const seed of left) {
        const output = await runInProcess(seed);
        if (output) failed.push(seed);
        if (output) console.log(`${output}\nFAILED: run with seed ${seed}`);
        tell(++done, seeds.length);
      }
    };
    await Promise.all(Array.from({ length: Math.ceil(availableParallelism() / 2) }, play));
  });
  console.log(`${done - failed.length} of ${done} runs passed.`);
  if (failed.length === 0) return;
  console.log(
    `Failed seeds: ${failed.sort((a, b) => a - b)}. To repeat a run exactly: npm run soak -- --seeds ${failed[0]}`,
  );
  process.exitCode = 1;
}

/** Plays the game with one seed in a separate process. Returns the output of a failed run, or an empty string. */
function runInProcess(seed: number): Promise<string> {
  const vitest = ['node_modules/vitest/vitest.mjs', 'run', 'tests/soak.test.ts', '--silent'];
  const child = spawn(process.execPath, vitest, { env: { ...process.env, SEEDS: `${seed}` } });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.on('data', (data: Buffer) => {
      output += data;
    });
  }
  return new Promise((resolve) => child.on('close', (code) => resolve(code === 0 ? '' : output.trim())));
}
