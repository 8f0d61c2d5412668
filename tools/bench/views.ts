import type { Browser } from 'playwright-core';
import type { ObjectCounts } from '#boot/countObjects';
import type { DrawnNode } from '#boot/toDrawnNode';
import { BrowserDriver } from '#tests/driver/browser';
import { enter } from '#tests/driver/enter';
import type { ReportProgress } from '../lib/Progress';
import { benchLimits } from './benchLimits';
import { Instruments } from './Instruments';
import { measurePageMemory } from './measurePageMemory';
import { measureSlowdown } from './pace';

/** Small viewport, which renders fast in software. Its size doesn't affect the measured values. */
const SMALL_PAGE = { viewport: { width: 188, height: 334 }, deviceScaleFactor: 1, hasTouch: true };

interface ViewCosts {
  drawn: DrawnNode;
  script: number;
  drawCalls: number;
  textureMB: number;
}

/** Views that cost most when full of other players, with the name of the sample data that fills them. */
const FULL_SAMPLES: Readonly<Record<string, string>> = { GuildNoctivagantMainView: 'GuildNoctivagantMainView:crowd' };

const ROUNDS = 3;

/** Opens every view three times, to measure its rendering, the cost of opening it, and memory leaks. */
export async function measureViews(browser: Browser, url: string, bareUrl: string, tell: ReportProgress) {
  const page = await browser.newPage(SMALL_PAGE);
  const instruments = await Instruments.attach(page);
  const game = await BrowserDriver.on(page, url);
  await enter(game);
  const arriving = await instruments.scriptTimeOf(() => instruments.frames(60));
  await game.settle();
  const idle = await instruments.frame(60);
  // Measure memory several times and use the minimum: the browser is slow to free memory that only the start-up needed.
  const sizes = [await measurePageMemory(browser), await measurePageMemory(browser), await measurePageMemory(browser)];
  const pace = await measureSlowdown(browser);

  const views = new Map<string, ViewCosts>();
  const all = await game.allViews();
  let opened = 0;
  const next = (): void => tell(++opened, ROUNDS * all.length);
  for (const view of all) {
    next();
    const isOpen = await game.open(FULL_SAMPLES[view] ?? view).then(
      () => true,
      () => false,
    );
    await game.settle();
    const drawn = isOpen && (await game.drawn(view));
    if (drawn) views.set(view, { drawn, ...(await measureFrame(instruments)), textureMB: await game.textureMB() });
    await closeAll(game);
  }

  console.log(`Measured ${views.size} of ${all.length} views. The others need data from another view to open.`);

  for (const kind of ['script', 'textureMB'] as const)
    console.log(`Views with the highest ${kind}: ${mostExpensiveViews(views, kind)}`);

  const before = await countsAtRest(game);
  let opening = 0;
  for (const view of views.keys()) {
    next();
    opening += await instruments.scriptTimeOf(() => page.evaluate(openInFrame, view));
    await closeAll(game);
  }
  await waitForCacheExpiry(game);
  const heap = await instruments.heap();
  for (const view of views.keys()) {
    next();
    await game.open(view);
    await closeAll(game);
  }
  const after = await countsAtRest(game);
  console.log(`Objects with all views closed: first ${JSON.stringify(before)}, at the end ${JSON.stringify(after)}`);
  const costs = [...views.values()];
  const drawCalls = costs.map((view) => view.drawCalls).sort((a, b) => a - b);
  return {
    arriving: arriving / pace,
    opening: opening / (await drawByHand(browser, bareUrl, costs)),
    idleFrame: idle.script / pace,
    busyFrame: Math.max(...costs.map(({ script }) => script)) / pace,
    drawCalls: drawCalls[Math.floor(drawCalls.length * 0.5)]!,
    manyDrawCalls: drawCalls[Math.floor(drawCalls.length * 0.95)]!,
    heapKB: ((await instruments.heap()) - heap) / 1000,
    left: Math.max(...Object.entries(after).map(([kind, count]) => count - before[kind as keyof typeof before])),
    pageMB: Math.min(...sizes),
    textureMB: Math.max(...costs.map(({ textureMB }) => textureMB)),
  };
}

/**
 * Measures the JavaScript time and draw calls of an open view per frame. Measures expensive views for longer, because
 * an opening animation may still be running.
 */
async function measureFrame(instruments: Instruments): Promise<{ script: number; drawCalls: number }> {
  const frame = await instruments.frame(5);
  return frame.script < benchLimits.busyFrame.limit / 2 ? frame : instruments.frame(60);
}

/** Lists the six most expensive views with their costs, such as "ShopView 12.3". */
const mostExpensiveViews = (views: ReadonlyMap<string, ViewCosts>, kind: 'script' | 'textureMB'): string =>
  [...views]
    .sort(([, a], [, b]) => b[kind] - a[kind])
    .slice(0, 6)
    .map(([view, costs]) => `${view} ${costs[kind].toFixed(1)}`)
    .join(', ');

const MOMENTS = 30;
const CACHE_SECONDS = 6 * 60;
/** Time in milliseconds after which all short messages (tips) have disappeared. */
const TIPS_MS = 10_000;

/**
 * Waits until unused clothes and sounds have left the cache, some minutes after their last use. What remains then is a
 * leak.
 */
async function waitForCacheExpiry(game: BrowserDriver): Promise<void> {
  for (let i = 0; i < CACHE_SECONDS; i++) await game.advance(1000);
}

/**
 * Counts nodes, listeners, timers, tweens and textures with all views closed. The street below always moves, so each
 * count is the minimum of several moments.
 */
async function countsAtRest(game: BrowserDriver): Promise<ObjectCounts> {
  // A short message (tip) can outlive the view that showed it. Open and close another view to release the message's
  // texture.
  await game.advance(TIPS_MS);
  await game.open('BagView');
  await closeAll(game);
  await waitForCacheExpiry(game);
  const moments: ObjectCounts[] = [];
  for (let i = 0; i < MOMENTS; i++) {
    await game.advance(1000);
    await game.settle();
    moments.push(await game.counts());
  }
  const least = (kind: keyof ObjectCounts): number => Math.min(...moments.map((counts) => counts[kind]));
  return Object.fromEntries(
    Object.keys(moments[0]!).map((kind) => [kind, least(kind as keyof ObjectCounts)]),
  ) as unknown as ObjectCounts;
}

/** Closes all views above the street, including those that another view opened. */
async function closeAll(game: BrowserDriver): Promise<void> {
  for (const view of (await game.views()).reverse()) if (view !== 'MainCityView') await game.closeView(view);
}

// Run the measured code in an animation frame: the browser's metrics leave out JavaScript that the debugger runs
// directly.
const openInFrame = (view: string): Promise<void> =>
  new Promise((done) => requestAnimationFrame(() => done(window.driver!.open(view))));
const drawInFrame = (): Promise<void> =>
  new Promise((done) => requestAnimationFrame(() => done(window.drawByHand!(window.nextByHand!))));

async function drawByHand(browser: Browser, url: string, views: readonly ViewCosts[]): Promise<number> {
  const page = await browser.newPage(SMALL_PAGE);
  const instruments = await Instruments.attach(page);
  await page.goto(url);
  await page.waitForFunction(() => window.drawByHand);
  let sum = 0;
  for (const { drawn } of views) {
    await page.evaluate((view) => {
      window.nextByHand = view;
    }, drawn);
    sum += await instruments.scriptTimeOf(() => page.evaluate(drawInFrame));
  }
  return sum;
}
