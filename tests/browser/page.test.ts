import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { BrowserDriver } from '../driver/browser';

let game: BrowserDriver;
beforeAll(async () => {
  game = await BrowserDriver.start(inject('url'));
});
afterAll(() => game.close());

it('opens the game under its strict content policy', async () => {
  await game.page.locator('#launch').waitFor({ state: 'detached' });
  expect(game.errors).toEqual([]);
});
