import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { launchChromium } from '../../tools/browser/chromium';
import { BrowserDriver } from '../driver/browser';
import { enter, password } from '../driver/enter';
import { toCity } from '../driver/toCity';

let game: BrowserDriver;
beforeAll(async () => {
  // Few pixels: they are drawn without a graphics card.
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, inject('url'));
});
afterAll(() => game.close());

/** What the bar in the main city says of the task that is due. */
const task = (): Promise<string> => game.text('viewTask/hBox');
/** Money a minute. */
const income = async (): Promise<number> => Number((await game.text('txtMakeMoneySpeed')).replace(/\D/g, ''));

/** Takes the reward of the main task, and goes where the next one is done. */
async function claimAndGo(): Promise<void> {
  await toCity(game);
  await game.tap('viewTask');
  await game.tap('btnGO');
  await game.settle();
  await game.tap('btnGO');
}

it('opens a shop, hires, builds and is paid for it, and finds all that again', async () => {
  await enter(game, 'dora');
  expect(await task()).toBe('让霓裳坊开张\n(0/1)');
  await game.tap('viewTask');
  await game.tap('btnGO');
  await game.tap('btnBuild');
  await game.tap('btnOK');
  expect([await task(), await income()]).toEqual(['让霓裳坊开张\n(1/1)', 600]);

  await claimAndGo();
  for (let worker = 0; worker < 3; worker++) await game.tap('btnExtension');
  await game.tap('btnClose');
  expect(await task()).toBe('霓裳坊有 3 名伙计\n(3/3)');
  // A finger that rests on the button hires more.
  expect(await income()).toBeGreaterThanOrEqual(780);

  await claimAndGo();
  await game.tap('btnExtend');
  await game.tap('BuildingExtensionDialog/btnExtension');
  while (!(await game.views()).includes('BuildingExtensionSucDialog')) await game.settle();
  await toCity(game);
  const after = [await task(), await income()];
  expect(after[0]).toBe('霓裳坊达到 2 级\n(2/2)');

  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await game.type('inputPassword', password);
  for (const view of ['AccountDialog', 'LoginView']) {
    await game.tap('btnLogin');
    while ((await game.views()).includes(view)) await game.settle();
  }
  expect([await task(), await income()]).toEqual(after);
  expect(game.errors).toEqual([]);
});
