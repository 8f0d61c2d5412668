import sharp from 'sharp';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { enter } from '../driver/enter';
import type { TestPlayer } from './TestPlayer';
import { newPage, openGamePage, PHONE_SCREEN } from './visit';

let game: TestPlayer;
beforeAll(async () => {
  game = await openGamePage({ page: await newPage(PHONE_SCREEN) });
});
afterAll(() => game.close());

/** Simulates in the page that the GPU loses all textures of the game, and that the browser then restores the context. */
async function loseContext(): Promise<void> {
  const canvas = document.getElementById('game') as HTMLCanvasElement;
  const card = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
  const next = (event: string) => new Promise((done) => canvas.addEventListener(event, done, { once: true }));
  const lost = next('webglcontextlost');
  card.loseContext();
  await lost;
  const restored = next('webglcontextrestored');
  setTimeout(() => card.restoreContext());
  await restored;
}

it('opens and closes the bag without page errors on level 12', async () => {
  await enter(game, 'erin.12');
  expect(await game.text('MainCityView')).toContain('Lv.');
  await game.open('BagView');
  expect(await game.text('BagView')).toContain('背包');
  // Repeat the tap: on a busy machine, the bag may still be opening and ignore it.
  const back = async () => {
    if ((await game.views()).includes('BagView')) await game.tap('btnBack');
    await game.settle();
    return game.views();
  };
  await expect.poll(back, { timeout: 30_000 }).toEqual(['MainCityView']);
  expect(game.errors).toEqual([]);
});

it('restores all textures after the WebGL context was lost', async () => {
  const { page } = game;
  await game.open('BagView');
  await game.settle();
  const sign = async () => {
    await game.draw();
    return page.screenshot({ clip: { x: 100, y: 40, width: 175, height: 40 } });
  };
  const before = await sign();
  await page.evaluate(loseContext);
  await expect.poll(async () => before.equals(await sign()), { timeout: 30_000 }).toBe(true);
  await game.closeView('BagView');
});

/** Compares the main colour of a part of the page before and after the loss. Other parts of the view may move. */
async function expectRestored(view: string, clip: { x: number; y: number; width: number; height: number }) {
  const { page } = game;
  const colour = async () => {
    await game.settle();
    await game.draw();
    return (await sharp(await page.screenshot({ clip })).stats()).dominant;
  };
  await game.open(view);
  const before = await colour();
  await page.evaluate(loseContext);
  await expect.poll(colour, { timeout: 30_000 }).toEqual(before);
  await game.closeView(view);
}

it('restores a view with more than 16 textures after the WebGL context was lost', () =>
  expectRestored('MainlineMapView', { x: 80, y: 55, width: 200, height: 20 }));

it('restores still figures after the WebGL context was lost', async () => {
  await game.answer(CmdCode.DynamicBanquetInfo, { info: [{ index: 4, clothingRefId: [501101, 506101, 508101] }] });
  // The black hair of the figure.
  await expectRestored('BanquetView', { x: 36, y: 246, width: 14, height: 8 });
});

it('keeps the canvas above the home indicator of iPhones', async () => {
  const { page } = game;
  const device = await page.context().newCDPSession(page);
  await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 34 } });
  await page.setViewportSize({ width: 375, height: 600 });
  const foot = async () => {
    const { y, height } = (await page.locator('#game').boundingBox())!;
    return y + height;
  };
  await expect.poll(foot).toBe(566);
  await device.send('Emulation.setSafeAreaInsetsOverride', { insets: {} });
  await page.setViewportSize({ width: 375, height: 667 });
});

it('waits until the window has a size, as in some Android apps', async () => {
  const page = await newPage({ ...PHONE_SCREEN, userAgent: 'Android' });
  await page.addInitScript(() => {
    Object.defineProperty(window, 'innerWidth', { get: () => (performance.now() < 3000 ? 0 : 375) });
  });
  await openGamePage({ page });
  expect(await page.locator('#game').boundingBox()).toMatchObject({ width: 375, height: 667 });
  await page.close();
});

it('scales the text input with the canvas when the keyboard opens', async () => {
  const { page } = game;
  const widthOf = async () => (await page.locator('body > input').boundingBox())!.width;
  await game.open('ChangeNameView');
  await game.tap('inputName');
  const width = await widthOf();
  await page.setViewportSize({ width: 375, height: 333 });
  await expect.poll(widthOf).toBeLessThan(0.6 * width);
});
