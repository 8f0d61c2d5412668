import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, Page } from 'playwright-core';
import { BrowserDriver } from '#tests/driver/browser';
import { logIn } from '#tests/driver/enter';
import { waitForViews } from '#tests/driver/waitForViews';
import { startTestWorld } from '#world/testing/past';
import { release } from '../release/release';

const FOLDER = '.cache/released';
/** Servers compress all other files. */
const PACKED = /\.(?:png|jpe?g|webp|woff2|mp3|ogg)$/;
const MUSIC = /\.mp3$/;
/** What is asked for after the first screen hasn't come yet when we look. */
const LATENCY_MS = 300;

/** Kilobytes that somebody loads who was never here: of the released client, with the driver as its only addition. */
export async function measureNewcomer(browser: Browser) {
  await release(FOLDER, 'play');
  /** Each file once: browsers keep it. */
  const loaded = new Map<string, number>();
  const world = await startTestWorld({
    async resources(path) {
      const file = await readFile(join(FOLDER, path)).catch(() => null);
      if (file) loaded.set(path, (PACKED.test(path) ? file : gzipSync(file)).length / 1000);
      return file;
    },
  });
  const page = await browser.newPage({ viewport: { width: 375, height: 667 }, deviceScaleFactor: 2, hasTouch: true });
  const game = new BrowserDriver(page);
  const allThere = async (): Promise<void> => {
    for (let count = -1; count < loaded.size; ) {
      count = loaded.size;
      await game.settle();
    }
  };
  try {
    await delay(page);
    await page.goto(`${world.url}?guide=0`);
    const before = await filesAtFirstScreen(page);
    const firstTapKB = sum([...loaded].filter(([path]) => before.has(path)));

    await page.waitForFunction(() => window.driver);
    await game.tap('btnOk');
    // She takes her time to type her name.
    await allThere();
    await logIn(game, 'alin', 'check');
    await waitForViews(game, (views) => views.includes('OpeningView2'));
    await allThere();
    const untilFilm = new Map(loaded);

    await game.tap('imgContinue');
    await waitForViews(game, (views) => views.includes('NewPlotDialog'));
    await allThere();
    // From here on music comes when all else is there.
    const untilStreet = [...loaded].filter(([path]) => untilFilm.has(path) || !MUSIC.test(path));
    console.log(`Most bytes until the street: ${mostOf(untilStreet)}`);
    return { firstTapKB, filmKB: sum([...untilFilm]), streetKB: sum(untilStreet) };
  } finally {
    await page.close();
    await world.close();
  }
}

type File = readonly [path: string, size: number];

const sum = (files: readonly File[]): number => files.reduce((all, [, size]) => all + size, 0);

/** The files to look at first when a limit is passed. */
const mostOf = (files: readonly File[]): string =>
  files
    .toSorted(([, a], [, b]) => b - a)
    .slice(0, 6)
    .map(([path, size]) => `${path} ${size.toFixed(0)}`)
    .join(', ');

async function delay(page: Page): Promise<void> {
  const devtools = await page.context().newCDPSession(page);
  const line = { offline: false, latency: LATENCY_MS, downloadThroughput: -1, uploadThroughput: -1 };
  await devtools.send('Network.emulateNetworkConditions', line);
}

/** The paths of all that has come when the page's bar makes room. */
async function filesAtFirstScreen(page: Page): Promise<ReadonlySet<string>> {
  const files = await page.waitForFunction(
    () =>
      !document.querySelector('#launch:not(.gone)') &&
      performance.getEntriesByType('resource').map(({ name }) => new URL(name).pathname.slice(1)),
  );
  return new Set((await files.jsonValue()) as string[]);
}
