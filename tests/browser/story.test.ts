import { afterAll, beforeAll, expect, it } from 'vitest';
import type { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';
import { visit } from './visit';

const PLAYER = 'frida-3';

let game: BrowserDriver;
beforeAll(async () => {
  game = await visit();
});
afterAll(() => game.close());

/** One after the other, each when it stands still. */
async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.place(control);
    await game.settle();
    await game.tap(control);
  }
}

it('lights the lamp of her shop, trains a partner, and sends the rent collector away', async () => {
  await enter(game, PLAYER);
  await toCity(game);
  await tap('btnZhuxian', 'listLevel/0', 'NewPlotDialog/btnBack', 'ItemRewardDialog', 'listLevel/1');
  await tap('NewPlotDialog/btnBack', 'btnForward', 'btnForward');
  await game.place('itemA');

  // What waits is still there when she comes back.
  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, PLAYER);
  await toCity(game);
  await tap('btnZhuxian', 'listLevel/1', 'itemA', 'btnOK');
  await tap('btnForward', 'btnForward', 'itemA', 'btnOK');
  await tap('NewPlotDialog/btnBack', 'ItemRewardDialog');

  await toCity(game);
  await tap('btnRencai', 'listBattle/0');
  for (let level = 1; level < 10; level++) await game.tap('btnLevelUp');
  await toCity(game);
  await tap('btnZhuxian', 'listLevel/2', 'NewPlotDialog/btnBack', 'btnForward', 'btnForward', 'itemA', 'btnOK');
  await tap('btnForward', 'boxTalent', 'listTalent/0', 'MainlineDispatchPersonView/btnOK');
  await tap('MainlineDispatchResultView/btnOK', 'btnForward', 'btnGo');
  while (!(await game.views()).includes('FightWinView')) await game.advance(3000);
  await game.closeView('FightWinView');
  await tap('NewPlotDialog/btnBack', 'ItemRewardDialog');
  expect(await game.text('listLevel/3')).toContain('第一件衣裳');
  expect(game.errors).toEqual([]);
});
