import { afterAll, beforeAll, expect, it } from 'vitest';
import { enter, password } from '../driver/enter';
import { waitForViews } from '../driver/waitForViews';
import type { TestPlayer } from './TestPlayer';
import { newPage, openGamePage, PHONE_SCREEN } from './visit';

/** Removes JavaScript functions that phones from 2021 lack. The game must provide its own versions. */
function removeNewFunctions(): void {
  const late = ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'];
  for (const name of late) Reflect.deleteProperty(Array.prototype, name);
  Reflect.deleteProperty(Object, 'hasOwn');
  Reflect.deleteProperty(AbortSignal, 'timeout');
}

let game: TestPlayer;
beforeAll(async () => {
  const page = await newPage(PHONE_SCREEN);
  await page.addInitScript(removeNewFunctions);
  game = await openGamePage({ page });
});
afterAll(() => game.close());

it('loads only the font subsets that a new player needs', async () => {
  const files = await game.page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  const pieces = (some: string[]) => some.filter((name) => /\/font\/\w+\//.test(name)).length;
  // Each of the three fonts loads one subset for the first screen, and another one for the next screens.
  expect(
    pieces(
      files.slice(
        0,
        files.findIndex((name) => name.includes('featurePart')),
      ),
    ),
  ).toBe(3);
  expect(pieces(files)).toBe(6);
});

it('logs into the same character after a reload, even in an old browser', async () => {
  await enter(game, 'chun');
  const role = await game.text('txtName');
  expect(role).not.toBe('');

  await game.reload();
  // Only the password must be typed again: the page remembers the user name and the accepted agreement.
  await game.type('inputPassword', password);
  await game.tap('btnLogin');
  await game.tap('btnServerList');
  await game.tap('listServerItem/0');
  expect(await game.text('listServer/0')).toBe('梅街 128 服\n良好\n1级');
  await game.tap('listServer/0');
  await game.tap('btnLogin');
  await waitForViews(game, (views) => !views.includes('LoginView'));
  await game.settle();
  expect([await game.views(), await game.text('txtName'), game.errors]).toEqual([['MainCityView'], role, []]);
});

it('asks for confirmation before back navigation leaves the game', async () => {
  const { page } = game;
  const asked = page.waitForEvent('dialog');
  await page.evaluate(() => setTimeout(() => history.back()));
  const question = await asked;
  expect(question.type()).toBe('beforeunload');
  await question.dismiss();
  expect(await game.views()).toEqual(['MainCityView']);
});
