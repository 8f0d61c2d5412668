import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { utimes } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { filesOfViews } from '../../tests/driver/filesOfViews';
import { launchChromium } from '../browser/chromium';
import { grow } from './grow';
import type { Road } from './road';

/** So many views the large copy has at least, and more than today's in any case. */
const VIEWS = 1000;
/** What they may cost, in times of what today's cost. */
const LIMIT = 1.25;
const FEATURE = 'src/features/bag';
const PORT = '8397';

/** Measures the project as it is beside one with a thousand views: what people wait for may hardly grow. */
export async function compareGrown(): Promise<void> {
  const now = join(tmpdir(), 'plum-now');
  const grown = join(tmpdir(), 'plum-grown');
  await grow(now, 0);
  await grow(grown, Math.max(1, Math.ceil(VIEWS / (await filesOfViews()).size) - 1));
  const browser = await launchChromium();
  try {
    for (const [what, measure] of Object.entries(measures(browser))) {
      const [before, after] = [await measure(now), await measure(grown)];
      const holds = after <= before * LIMIT;
      if (!holds) process.exitCode = 1;
      const seconds = (ms: number): string => `${(ms / 1000).toFixed(2)} s`;
      console.log(`${holds ? 'ok  ' : 'OVER'} ${what.padEnd(26)} ${seconds(before)}, grown ${seconds(after)}`);
    }
  } finally {
    await browser.close();
  }
}

type Measure = (folder: string) => Promise<number>;

function measures(browser: Browser): Record<string, Measure> {
  const roads = new Map<string, Promise<Road>>();
  const road = (folder: string): Promise<Road> => {
    const known = roads.get(folder) ?? walkIn(folder);
    roads.set(folder, known);
    return known;
  };
  return {
    'generate, after a change': leastOf(5, generate),
    "one feature's test": leastOf(2, (folder) => timeOf(() => run(folder, 'test', FEATURE))),
    'npm run dev, to the login': leastOf(2, (folder) => timeOf(() => develop(folder, browser))),
    'login, processor time': async (folder) => (await road(folder)).login,
    'city, processor time': async (folder) => (await road(folder)).city,
  };
}

/** Other programs only ever make it slower. */
const leastOf =
  (times: number, measure: Measure): Measure =>
  async (folder) => {
    // The first time makes what the others find.
    await measure(folder);
    let least = Number.POSITIVE_INFINITY;
    for (let i = 0; i < times; i++) least = Math.min(least, await measure(folder));
    return least;
  };

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

async function generate(folder: string): Promise<number> {
  await utimes(join(folder, FEATURE, 'index.ts'), new Date(), new Date());
  return timeOf(() => run(folder, 'generate'));
}

const start = (folder: string, ...args: string[]): ChildProcess =>
  spawn(process.execPath, ['tools/run.mjs', ...args], {
    cwd: folder,
    env: { ...process.env, PORT },
    stdio: ['ignore', 'pipe', 'inherit'],
  });

/** What a script of the project in that folder prints. */
async function run(folder: string, ...args: string[]): Promise<string> {
  const script = start(folder, ...args);
  let output = '';
  script.stdout!.on('data', (data: Buffer) => {
    output += data;
  });
  const [code] = await once(script, 'close');
  if (code !== 0) throw new Error(`${args.join(' ')} failed in ${folder}:\n${output}`);
  return output;
}

const walkIn = async (folder: string): Promise<Road> =>
  JSON.parse((await run(folder, 'bench', '--road')).trim().split('\n').at(-1)!);

async function develop(folder: string, browser: Browser): Promise<void> {
  const server = start(folder, 'dev');
  try {
    await once(server.stdout!, 'data');
    const page = await browser.newPage();
    await page.goto(`http://localhost:${PORT}`);
    await page.waitForFunction(() => !document.querySelector('#launch:not(.gone)'), null, { timeout: 120_000 });
    await page.close();
  } finally {
    server.kill();
    await once(server, 'close');
  }
}
