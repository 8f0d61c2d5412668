import { resolve } from 'node:path';
import type { Browser } from 'playwright-core';
import { build } from 'vite';
import { advanceToMondayNoon, endRecruitWeek, runAllActivities } from '#world/testing/past';
import { startWorld } from '#world/world';
import { measureActivities } from './bench/activities';
import { type BenchResults, benchLimits } from './bench/benchLimits';
import { firstScriptBytes } from './bench/firstScripts';
import { measureStart } from './bench/measurePage';
import { measureFirstDownloads } from './bench/newcomer';
import { measureViews } from './bench/views';
import { launchChromium } from './browser/chromium';
import { clientFileReader, readFolder } from './lib/client';
import { progress } from './lib/terminal';

const BARE_PAGE_DIR = '.cache/bare';

interface BenchOptions {
  readonly activities?: boolean;
  readonly newcomer?: boolean;
}

/** Compares the game's performance with its limits. The options measure only one part. */
export async function run(_: readonly string[], { activities, newcomer }: BenchOptions): Promise<void> {
  const browser = await launchChromium();
  try {
    if (activities) report({ activities: await measureActivities(browser) });
    else if (newcomer) report(await measureFirstDownloads(browser));
    else report(await measureAll(browser));
  } finally {
    await browser.close();
  }
}

async function measureAll(browser: Browser): Promise<BenchResults> {
  await build({
    configFile: false,
    root: 'tools/bench/bare',
    base: './',
    logLevel: 'warn',
    build: { outDir: resolve(BARE_PAGE_DIR), emptyOutDir: true },
  });
  const bare = await readFolder(BARE_PAGE_DIR);
  const [released, game] = await Promise.all([
    startWorld({ port: 0, resources: await clientFileReader({ mode: 'production' }) }),
    startWorld({ port: 0, resources: await clientFileReader() }),
  ]);
  const page = await startWorld({ port: 0, resources: async (path) => bare.get(path) ?? null });
  const start = await progress.of('Measuring the startup', (tell) =>
    measureStart(browser, released.url, page.url, tell),
  );
  const activities = await progress.of('Measuring the activity list', () => measureActivities(browser));
  // Start at noon: the street changes its pictures at dusk and shows news every three hours. Both would look like leaks
  // of a view.
  advanceToMondayNoon(game);
  const endActivities = runAllActivities();
  game.events.on('created', endRecruitWeek);
  try {
    return {
      start,
      activities,
      scriptKB: (await firstScriptBytes()) / 1000,
      ...(await measureFirstDownloads(browser)),
      ...(await progress.of('Measuring the views', (tell) => measureViews(browser, game.url, page.url, tell))),
    };
  } finally {
    endActivities();
    for (const world of [released, game, page]) await world.close();
  }
}

function report(costs: Partial<BenchResults>): void {
  for (const [name, { what, limit }] of Object.entries(benchLimits)) {
    const cost = costs[name as keyof BenchResults];
    if (cost === undefined) continue;
    const holds = cost <= limit;
    if (!holds) process.exitCode = 1;
    console.log(`${holds ? 'ok  ' : 'OVER'} ${cost.toFixed(1).padStart(8)} of ${String(limit).padEnd(4)} ${what}`);
  }
}
