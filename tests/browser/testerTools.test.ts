import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import type { TestPlayer } from './TestPlayer';
import { ask, openGamePage } from './visit';

const RELEASE = 'https://game.plum-street.example/';

let game: TestPlayer;
let files: string[] = [];
beforeAll(async () => {
  game = await openGamePage();
  game.page.on('request', (request) => files.push(new URL(request.url()).pathname));
});
afterAll(() => game.close());

/** Whether a file belongs to the tester tools. The page also lazy-loads other files. */
const isTool = (file: string): boolean => /\/(?:testerTools|Gm\w+View)-/.test(file);

/** Answers requests to the address of a released game with the local server's responses. */
async function serveRelease(page: Page): Promise<void> {
  await page.route(/\.plum-street\.example/, async (route) => {
    const request = route.request();
    const { pathname, search } = new URL(request.url());
    const answer = await ask(new URL(pathname + search, inject('url')), {
      method: request.method(),
      body: request.postData(),
    });
    const contentType = answer.headers.get('content-type') ?? '';
    await route.fulfill({ status: answer.status, contentType, body: Buffer.from(await answer.arrayBuffer()) });
  });
}

it('opens tester tools on key presses, but never in a released game', async () => {
  await game.settle();
  files = [];
  for (const [key, tool] of [
    ['F10', 'GmView'],
    ['F9', 'GmMemoryView'],
  ] as const) {
    await game.page.keyboard.press(key);
    while (!(await game.views()).includes(tool)) await game.settle();
    await game.page.keyboard.press(key);
    while ((await game.views()).includes(tool)) await game.settle();
  }
  const list = game.page.waitForEvent('download');
  await game.page.keyboard.press('F6');
  expect((await list).suggestedFilename()).toBe('assets.txt');
  expect(files.filter(isTool).length).toBeGreaterThan(0);

  files = [];
  await serveRelease(game.page);
  await game.page.goto(RELEASE);
  await game.page.waitForFunction(() => window.driver);
  await game.sees('AccountDialog');
  const before = await game.views();
  for (const key of ['F9', 'F10']) await game.page.keyboard.press(key);
  await game.settle();
  expect(files.length).toBeGreaterThan(0);
  expect([await game.views(), files.filter(isTool)]).toEqual([before, []]);
});

it("lets testers run the steps of the game's start-up one by one", async () => {
  await game.page.goto(`${inject('url')}?memory=2`);
  await game.page.waitForFunction(() => window.driver);
  expect(await game.views()).toEqual(['GmMemoryView']);
  for (const step of ['txt1', 'txt2']) {
    await game.tap(step);
    while (!(await game.text(step)).endsWith('ms)')) await game.settle();
  }
  await game.tap('txt3');
  while (!(await game.views()).includes('AgreeStatementDialog')) await game.settle();
  expect(game.errors).toEqual([]);
});
