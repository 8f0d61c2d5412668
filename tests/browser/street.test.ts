import { afterAll, beforeAll, expect, it } from 'vitest';
import { enter, password } from '../driver/enter';
import { returnToCity } from '../driver/returnToCity';
import { waitForViews } from '../driver/waitForViews';
import type { TestPlayer } from './TestPlayer';
import { openGamePage } from './visit';

let game: TestPlayer;
beforeAll(async () => {
  game = await openGamePage();
});
afterAll(() => game.close());

/** Text of the current main task in the main city's task bar. */
const taskText = (): Promise<string> => game.text('viewTask/hBox');
/** Reads the income per minute of all the player's shops. */
const income = async (): Promise<number> => Number((await game.text('txtMakeMoneySpeed')).replace(/\D/g, ''));

/** Claims the reward of the completed main task, then opens the view for the next main task. */
async function claimAndGo(): Promise<void> {
  await returnToCity(game);
  await game.tap('viewTask');
  await game.tap('btnGO');
  await game.settle();
  await game.tap('btnGO');
}

it('keeps the current main task and the income after a reload', async () => {
  await enter(game, 'dora');
  expect(await taskText()).toBe('让霓裳坊开张\n(0/1)');
  await game.tap('viewTask');
  await game.tap('btnGO');
  await game.tap('btnBuild');
  await game.tap('btnOK');
  expect([await taskText(), await income()]).toEqual(['让霓裳坊开张\n(1/1)', 600]);

  await claimAndGo();
  for (let worker = 0; worker < 3; worker++) await game.tap('btnExtension');
  await game.tap('btnClose');
  expect(await taskText()).toBe('霓裳坊有 3 名伙计\n(3/3)');
  // At least 780: on a slow machine, the taps can count as long presses, which hire more workers.
  expect(await income()).toBeGreaterThanOrEqual(780);

  await claimAndGo();
  await game.tap('btnExtend');
  await game.tap('BuildingExtensionDialog/btnExtension');
  await waitForViews(game, (views) => views.includes('BuildingExtensionSucDialog'));
  await returnToCity(game);
  const after = [await taskText(), await income()];
  expect(after[0]).toBe('霓裳坊达到 2 级\n(2/2)');

  await game.reload();
  await game.type('inputPassword', password);
  for (const view of ['AccountDialog', 'LoginView']) {
    await game.tap('btnLogin');
    await waitForViews(game, (views) => !views.includes(view));
  }
  expect([await taskText(), await income()]).toEqual(after);
  expect(game.errors).toEqual([]);
});
