import { resolve } from 'node:path';
import { build } from 'vite';
import { startWorld } from '../world/world';
import { firstScriptBytes } from './bench/firstScripts';
import { compareGrown } from './bench/grown';
import { type Costs, limits } from './bench/limits';
import { measureRoad } from './bench/road';
import { measureStart } from './bench/start';
import { measureViews } from './bench/views';
import { launchChromium } from './browser/chromium';
import { clientFiles, readFiles } from './lib/client';

const BARE = '.cache/bare';

/** Prints what the game costs beside what it may cost. `--grown`: what a thousand views cost beside today's. */
export async function run(args: readonly string[]): Promise<void> {
  if (args.includes('--grown')) return compareGrown();
  if (args.includes('--road')) return printRoad();
  await build({
    configFile: false,
    root: 'tools/bench/bare',
    base: './',
    logLevel: 'warn',
    build: { outDir: resolve(BARE), emptyOutDir: true },
  });
  const bare = await readFiles(BARE);
  const [released, game] = await Promise.all([
    startWorld({ port: 0, resources: await clientFiles({ mode: 'production' }) }),
    startWorld({ port: 0, resources: await clientFiles() }),
  ]);
  const page = await startWorld({ port: 0, resources: async (path) => bare.get(path) ?? null });
  const browser = await launchChromium();
  try {
    report({
      start: await measureStart(browser, released.url, page.url),
      scriptKB: (await firstScriptBytes()) / 1000,
      ...(await measureViews(browser, game.url, page.url)),
    });
  } finally {
    await browser.close();
    for (const world of [released, game, page]) await world.close();
  }
}

async function printRoad(): Promise<void> {
  const browser = await launchChromium();
  try {
    console.log(JSON.stringify(await measureRoad(browser)));
  } finally {
    await browser.close();
  }
}

function report(costs: Costs): void {
  for (const [name, { what, limit }] of Object.entries(limits)) {
    const cost = costs[name as keyof Costs];
    const holds = cost <= limit;
    if (!holds) process.exitCode = 1;
    console.log(`${holds ? 'ok  ' : 'OVER'} ${cost.toFixed(1).padStart(8)} of ${String(limit).padEnd(4)} ${what}`);
  }
}
