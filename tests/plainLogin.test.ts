import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { SocketMgr } from '#framework/net/SocketMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { password } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

let world: World;
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startTestWorld();
  await startClient(world, { isPlainLogin: true });
});
afterAll(() => world.close());

/** Waits until a view is on top, however long files and responses take. Throws if an error dialog opens. */
async function waitForView(view: string): Promise<void> {
  while (driver.views().at(-1) !== view) {
    if (driver.views().includes('CommonAlertDialog')) throw new Error(await driver.text('CommonAlertDialog'));
    await driver.settle();
  }
}

async function logIn(button: string): Promise<void> {
  await driver.type('password', password);
  await driver.tap(button);
  await driver.tap('btnStart');
}

it("resumes the creation of the player's character after a logout", async () => {
  const filled = vi.spyOn(GameMgr.it, 'requestGame');
  await driver.tap('btnOk');
  await driver.type('username', 'pia');
  await logIn('btnReg');
  await waitForView('CreateRoleMediator');
  GameMgr.it.forceExitGame();
  await logIn('btnLogin');
  await waitForView('CreateRoleMediator');
  await driver.type('roleName', '小满');
  await driver.tap('btnEnter');
  await waitForView('MainCityView');
  expect([GlobalData.player.nickname, filled.mock.calls.length]).toEqual(['小满', 1]);
  expect(localStorage.getItem('account_records')).toBe('{"pia":""}');

  GameMgr.it.forceExitGame();
  expect(await driver.text('username')).toBe('pia');
  await logIn('btnLogin');
  await waitForView('MainCityView');
  expect([GlobalData.player.nickname, world.rolesOf('1_pia').length]).toEqual(['小满', 1]);
});

it('reconnects if the connection was lost during character creation', async () => {
  GameMgr.it.forceExitGame();
  await driver.type('username', 'lin');
  await logIn('btnReg');
  await waitForView('CreateRoleMediator');
  SocketMgr.it.loseLine();
  await driver.type('roleName', '小雨');
  await driver.tap('btnEnter');
  await waitForView('MainCityView');
  expect([GlobalData.player.nickname, world.rolesOf('1_lin').length]).toEqual(['小雨', 1]);
});
