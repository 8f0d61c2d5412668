import type { Browser } from 'playwright-core';
import { Instruments } from './Instruments';
import type { Costs } from './limits';

const TIMES = 5;

/** A released client and a bare PixiJS page, each from its address to the first screen. */
export async function measureStart(
  browser: Browser,
  game: string,
  bare: string,
): Promise<Pick<Costs, 'start' | 'scriptKB'>> {
  const ours: Start[] = [];
  const bares: Start[] = [];
  for (let i = 0; i < TIMES; i++) {
    ours.push(await start(browser, game, () => !document.querySelector('#launch:not(.gone)')));
    bares.push(await start(browser, bare, () => window.drawByHand));
  }
  return { start: median(ours, 'time') / median(bares, 'time'), scriptKB: median(ours, 'scripts') / 1000 };
}

interface Start {
  time: number;
  scripts: number;
}

async function start(browser: Browser, url: string, isReady: () => unknown): Promise<Start> {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 }, deviceScaleFactor: 2 });
  const instruments = await Instruments.attach(page);
  await page.goto(url);
  await page.waitForFunction(isReady);
  const result = { time: await instruments.time('Task'), scripts: await instruments.scriptBytes() };
  await page.close();
  return result;
}

const median = (starts: readonly Start[], key: keyof Start): number =>
  starts.map((one) => one[key]).sort((a, b) => a - b)[starts.length >> 1]!;
