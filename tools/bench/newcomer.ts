import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, Page } from 'playwright-core';
import { BrowserDriver } from '#tests/driver/browser';
import { signUp } from '#tests/driver/enter';
import { waitForViews } from '#tests/driver/waitForViews';
import { startTestWorld } from '#world/testing/past';
import { release } from '../release/release';

const RELEASE_DIR = '.cache/released';
/** Files that are already compressed. Servers compress all others. */
const COMPRESSED_FILE = /\.(?:png|jpe?g|webp|woff2|mp3|ogg)$/;
const MUSIC_FILE = /\.mp3$/;
/**
 * Simulated network latency. Without it, files that are requested after the first screen could count as files of the
 * first screen.
 */
const LATENCY_MS = 300;

/** Measures the kilobytes that a new player downloads until the first tap, the intro video and the street. */
export async function measureFirstDownloads(browser: Browser) {
  await release(RELEASE_DIR, 'play');
  /** Size in KB of each downloaded file, by path. Each counts once, because browsers cache it. */
  const loaded = new Map<string, number>();
  const world = await startTestWorld({
    async resources(path) {
      const file = await readFile(join(RELEASE_DIR, path)).catch(() => null);
      if (file) loaded.set(path, (COMPRESSED_FILE.test(path) ? file : gzipSync(file)).length / 1000);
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
    await addLatency(page);
    await page.goto(`${world.url}?guide=0`);
    const before = await filesAtFirstScreen(page);
    const firstTapKB = sum([...loaded].filter(([path]) => before.has(path)));

    await page.waitForFunction(() => window.driver);
    await game.tap('btnOk');
    // Wait for all pending files, because a real player takes a while to type a name.
    await allThere();
    await signUp(game, 'alin', 'check');
    await waitForViews(game, (views) => views.includes('OpeningView2'));
    await allThere();
    const untilFilm = new Map(loaded);

    await game.tap('imgContinue');
    await waitForViews(game, (views) => views.includes('NewPlotDialog'));
    await allThere();
    // Leave out music that is requested after the intro video: it loads after everything else.
    const untilStreet = [...loaded].filter(([path]) => untilFilm.has(path) || !MUSIC_FILE.test(path));
    console.log(`Largest downloads until the street, compressed, KB: ${largestFiles(untilStreet)}`);
    return { firstTapKB, filmKB: sum([...untilFilm]), streetKB: sum(untilStreet) };
  } finally {
    await page.close();
    await world.close();
  }
}

type File = readonly [path: string, size: number];

const sum = (files: readonly File[]): number => files.reduce((all, [, size]) => all + size, 0);

/** Lists the six largest files with their sizes in KB. */
const largestFiles = (files: readonly File[]): string =>
  files
    .toSorted(([, a], [, b]) => b - a)
    .slice(0, 6)
    .map(([path, size]) => `${path} ${size.toFixed(0)}`)
    .join(', ');

async function addLatency(page: Page): Promise<void> {
  const devtools = await page.context().newCDPSession(page);
  const line = { offline: false, latency: LATENCY_MS, downloadThroughput: -1, uploadThroughput: -1 };
  await devtools.send('Network.emulateNetworkConditions', line);
}

/** Paths of all files that are loaded when the page's launch screen disappears. */
async function filesAtFirstScreen(page: Page): Promise<ReadonlySet<string>> {
  const files = await page.waitForFunction(
    () =>
      !document.querySelector('#launch:not(.gone)') &&
      performance.getEntriesByType('resource').map(({ name }) => new URL(name).pathname.slice(1)),
  );
  return new Set((await files.jsonValue()) as string[]);
}
