import { afterAll, beforeAll, expect, it } from 'vitest';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { openGamePage } from './visit';

let frida: TestPlayer;
beforeAll(async () => {
  frida = await openGamePage();
});
afterAll(() => frida.close());

it('completes the first story levels, even after a reload in the middle of one', async () => {
  await frida.enters('frida-3');
  await frida.taps('btnZhuxian', 'listLevel/0', 'NewPlotDialog/btnBack', 'ItemRewardDialog', 'listLevel/1');
  await frida.taps('NewPlotDialog/btnBack', 'btnForward', 'btnForward');
  await frida.place('itemA');

  // After a reload, the player can still make the pending story decision.
  await frida.returns();
  await frida.taps('btnZhuxian', 'listLevel/1', 'itemA', 'btnOK');
  await frida.taps('btnForward', 'btnForward', 'itemA', 'btnOK');
  await frida.taps('NewPlotDialog/btnBack', 'ItemRewardDialog');

  await returnToCity(frida);
  await frida.taps('btnRencai', 'listBattle/0');
  for (let level = 1; level < 10; level++) await frida.tap('btnLevelUp');
  await returnToCity(frida);
  await frida.taps('btnZhuxian', 'listLevel/2', 'NewPlotDialog/btnBack', 'btnForward', 'btnForward', 'itemA', 'btnOK');
  await frida.taps('btnForward', 'boxTalent', 'listTalent/0', 'MainlineDispatchPersonView/btnOK');
  await frida.taps('MainlineDispatchResultView/btnOK', 'btnForward', 'btnGo');
  while (!(await frida.views()).includes('FightWinView')) await frida.advance(3000);
  await frida.closeView('FightWinView');
  await frida.taps('NewPlotDialog/btnBack', 'ItemRewardDialog');
  expect(await frida.text('listLevel/3')).toContain('第一件衣裳');
  expect(frida.errors).toEqual([]);
});
