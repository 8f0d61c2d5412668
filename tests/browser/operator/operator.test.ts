import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { release } from '../../../tools/release/release';
import { enter } from '../../driver/enter';
import { connectToBrowser, openGamePage, SMALL_SCREEN } from '../visit';
import { type ReverseProxy, startReverseProxy } from './front';

let folder: string;
let front: ReverseProxy;
let page: Page;
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'operator-'));
  await release(join(folder, 'site'), 'play');
  front = await startReverseProxy(join(folder, 'site'), new URL(inject('url')));
  const browser = await connectToBrowser();
  page = await browser.newPage({ ...SMALL_SCREEN, ignoreHTTPSErrors: true });
});
afterAll(async () => {
  await page?.context().browser()?.close();
  front?.close();
  await rm(folder, { recursive: true, force: true });
});

const script = (): Promise<string | null> => page.locator('script[type=module]').getAttribute('src');

it('keeps an open game running when a new version is released', async () => {
  const missing: string[] = [];
  page.on('response', (response) => response.status() >= 400 && missing.push(response.url()));
  const game = await openGamePage({ page, address: front.url });
  await enter(game, 'olga');
  const old = await script();

  process.env.VITE_NOTICE_PREVIEW_ORIGIN = 'https://notices.example';
  await release(join(folder, 'site'), 'play');
  for (const view of ['BagView', 'TaskView', 'EmailView'] as const) {
    await game.open(view);
    await game.settle();
    expect(await game.views()).toContain(view);
  }
  expect([missing, game.errors]).toEqual([[], []]);

  await page.reload();
  await page.waitForFunction(() => window.driver);
  expect(await script()).not.toBe(old);
  expect([missing, game.errors]).toEqual([[], []]);
});

it('offers a reload when the page is older than the released files', async () => {
  await page.route('**/assets/*.js', (route) => route.fulfill({ status: 404 }));
  await page.goto(front.url);
  await page.waitForSelector('#launch button');
  // The page and the game must use the same versioned path, so that the logo is loaded only once.
  expect(await page.locator('#launch img').getAttribute('src')).toMatch(/^ui\/login\/logo\.[\w-]{4}\.png$/);
});

it("asks for another browser when WebGL isn't available", async () => {
  await page.unroute('**/assets/*.js');
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => null;
  });
  await page.goto(front.url);
  await page.waitForSelector('#launch p');
});
