import { afterAll, beforeAll, expect, inject, it, vi } from 'vitest';
import { enter, password } from '../driver/enter';
import type { TestPlayer } from './TestPlayer';
import { newPage, openGamePage, PHONE_SCREEN } from './visit';

/**
 * Images, fonts and music, which must load once the connection is back. Effect animations are excluded: the game
 * requests them again only when it needs them.
 */
const FILES = /^(?!\/effect\/).*\.(?:png|jpe?g|webp|woff2?|ttf|mp3)$/;

let game: TestPlayer;
/** Paths of files that failed to load and haven't loaded since. `count` is the number of all failed requests. */
const missingFiles = new Set<string>();
let count = 0;

beforeAll(async () => {
  // Font subsets are requested when text is drawn, so draw more often than by default.
  game = await openGamePage({ page: await newPage(PHONE_SCREEN), pause: 250 });
  game.page.on('requestfailed', (request) => {
    const { pathname } = new URL(request.url());
    if (!FILES.test(pathname)) return;
    missingFiles.add(pathname);
    count++;
  });
  game.page.on('response', (response) => response.ok() && missingFiles.delete(new URL(response.url()).pathname));
});
afterAll(() => game.close());

/** Runs `doings`, then ten seconds of game time, with the page offline. The game continues to request files. */
async function runOffline(doings: () => Promise<unknown> = async () => {}): Promise<void> {
  const context = game.page.context();
  await context.setOffline(true);
  await doings();
  for (let time = 0; time < 10_000; time += 500) {
    await game.page.waitForTimeout(50);
    await game.advance(450);
  }
  await context.setOffline(false);
}

/** Waits for a view and confirms each dialog that offers a retry. */
async function retryUntilOpen(view: string): Promise<void> {
  for (;;) {
    const top = (await game.views()).at(-1);
    if (top === view) return;
    if (top === 'CommonAlertDialog') await game.tap('btnConfirm');
    await game.settle();
  }
}

async function expectAllLoaded(): Promise<void> {
  await expect.poll(() => [...missingFiles], { timeout: 30_000, interval: 500 }).toEqual([]);
}

/**
 * Files that the game needs to open the first screen and the main city, and the optional intro video (`OpeningView2`).
 */
const NEEDED =
  /launch\.(?:css|js)|assets\/(?:index|featurePart|MainCityView|OpeningView2)-|(?:version|fileconfig|preRef|ref0)\.json|\.atlas/;

it('starts without an error dialog if needed files load only at the fifth try', async () => {
  const page = await newPage(PHONE_SCREEN);
  const tries = new Map<string, number>();
  await page.route(NEEDED, (route) => {
    const { pathname } = new URL(route.request().url());
    tries.set(pathname, (tries.get(pathname) ?? 0) + 1);
    // Never let the intro video load: new players must then start in the main city without it.
    if (tries.get(pathname)! > 4 && !pathname.includes('OpeningView2')) return route.continue();
    // Simulate a public network that answers every request with its own login page.
    if (/featurePart|MainCityView/.test(pathname)) return route.fulfill({ contentType: 'text/html', body: '<html>' });
    return route.abort('connectionreset');
  });
  // Simulate a script that a provider or browser adds to the page. The page's security policy must block it.
  await page.route('https://ads.test/**', (route) =>
    route.fulfill({ headers: { 'Access-Control-Allow-Origin': '*' } }),
  );
  await page.addInitScript(() => {
    const script = Object.assign(document.createElement('script'), { src: 'https://ads.test/ad.js' });
    document.addEventListener('DOMContentLoaded', () => document.body.append(script));
  });
  const asked = vi.fn();
  page.on('dialog', asked);
  const visitor = await openGamePage({ page, address: `${inject('url')}?guide=0` });
  await visitor.sees('AgreeStatementDialog');
  expect(asked).not.toHaveBeenCalled();
  await enter(visitor, 'lost');
  expect(await visitor.views()).toContain('MainCityView');
  await page.close();
});

it("reloads the page when its first scripts don't finish loading", async () => {
  const page = await newPage();
  await page.clock.install();
  let hangs = true;
  await page.route(/launch\.|index-/, (route) => (hangs ? undefined : route.continue()));
  const visitor = openGamePage({ page });
  await page.waitForRequest(/launch\.js/);
  hangs = false;
  await page.clock.runFor(60_000);
  await (await visitor).sees('AgreeStatementDialog');
  await page.close();
});

it('loads missing images, fonts and music when the connection is back', async () => {
  await runOffline(() => game.tap('btnOk'));
  await retryUntilOpen('AccountDialog');
  await game.type('inputUsername', 'line.12');
  await game.type('inputPassword', password);
  for (const control of ['labReg', 'btnLogin', 'check']) await game.tap(control);
  await expectAllLoaded();

  await game.tap('btnLogin');
  await runOffline();
  await retryUntilOpen('MainCityView');
  await expectAllLoaded();

  // Finish preloads before going offline: a file that fails to preload isn't requested again until it's needed.
  await game.settle();
  await runOffline(() => game.tap('btnMainCity'));
  await expectAllLoaded();
  expect(count).toBeGreaterThan(10);
});
