import type { Browser } from 'playwright-core';
import type { ReportProgress } from '../lib/Progress';
import { Instruments } from './Instruments';

const TIMES = 9;

/** Measures the CPU time until the first screen, as a multiple of the time that a bare PixiJS page needs. */
export async function measureStart(
  browser: Browser,
  game: string,
  bare: string,
  tell: ReportProgress,
): Promise<number> {
  const ours: number[] = [];
  const bares: number[] = [];
  for (let i = 0; i < TIMES; i++) {
    ours.push(await measurePage(browser, game, () => !document.querySelector('#launch:not(.gone)')));
    bares.push(await measurePage(browser, bare, () => window.drawByHand));
    tell(i + 1, TIMES);
  }
  return median(ours) / median(bares);
}

async function measurePage(browser: Browser, url: string, isReady: () => unknown): Promise<number> {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 }, deviceScaleFactor: 2 });
  const instruments = await Instruments.attach(page);
  await page.goto(url);
  await page.waitForFunction(isReady);
  const time = await instruments.time('Task');
  await page.close();
  return time;
}

const median = (times: number[]): number => times.sort((a, b) => a - b)[times.length >> 1]!;
