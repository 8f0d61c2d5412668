/*
 * Runs ABTestMgr against a local world server and checks its signature, its disabled state and how
 * groups are loaded. The manager keeps its switch, lists and groups in static fields, so the tests
 * share them and their order matters: the last test needs the `open = true` that the second one
 * leaves behind.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { buildSettings } from '#framework/config/buildSettings';
import { GameConfig } from '#framework/config/GameConfig';
import { startWorld, type World } from '#world/world';
import { AccountManager } from '../login/AccountManager';
import { ABTestMgr } from './ABTestMgr';

const KEY = 'petals';
let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startWorld({ port: 0, abTestKey: KEY });
  GameConfig.abTestConfigUrl = `${world.url}bridge/abTest/loadABTestConfig.do`;
  GameConfig.abTestUserGroupUrl = `${world.url}data4game/abTest/userGroup`;
  GameConfig.abTestUserActionUrl = `${world.url}data4game/abTest/userAction`;
  GlobalData.player = { playerId: 100_003 } as typeof GlobalData.player;
  // `userGroup` returns before it sends a request if the login server's id is empty.
  vi.spyOn(AccountManager.it, 'getLoginServer').mockReturnValue({ id: 128 } as never);
});
afterAll(() => {
  buildSettings.abTestKey = '';
  ABTestMgr.open = false;
  ABTestMgr.clear();
  GlobalData.dispose();
  vi.restoreAllMocks();
  return world.close();
});

const group = (): number => ABTestMgr.getTestCodeValue(ABTestMgr.firstRechargeTypeCode);

it('signs the fields of a request in alphabetical order, followed by the key', () => {
  buildSettings.abTestKey = KEY;
  // Computed with: printf 'a=1&b=2&petals' | md5sum
  expect(ABTestMgr.genSign({ b: 2, a: 1 })).toBe('0647f4d4a0f26ac55619f83c5511b72f');
});

it('loads no test group while A/B tests are disabled or the key is wrong', async () => {
  const asked = vi.spyOn(globalThis, 'fetch');
  ABTestMgr.open = false;
  await ABTestMgr.loadConfig();
  await ABTestMgr.userGroup();
  expect([asked.mock.calls.length, group()]).toEqual([0, 0]);
  ABTestMgr.open = true;
  // `genSign` reads the key on each call. The request of `loadConfig` carries no signature, so
  // this key affects only `userGroup`.
  buildSettings.abTestKey = 'thorns';
  await ABTestMgr.loadConfig();
  await ABTestMgr.userGroup();
  expect(group()).toBe(0);
});

it("loads the player's test group even if the list of tests arrives after the login", async () => {
  buildSettings.abTestKey = KEY;
  // Without test ids, `userGroup` only notes that it is waiting. `loadConfig` then fills the list
  // and repeats the request itself.
  ABTestMgr.testConfig.clear();
  await ABTestMgr.userGroup();
  await ABTestMgr.loadConfig();
  expect(group()).toBe(2);
  const asked = vi.spyOn(globalThis, 'fetch');
  await ABTestMgr.userAction(1, 'seen');
  // Removes the group entry, so the second `userAction` returns early and the count stays at 1.
  ABTestMgr.clear();
  await ABTestMgr.userAction(1, 'seen');
  expect([group(), asked.mock.calls.filter(([url]) => String(url).endsWith('userAction')).length]).toEqual([0, 1]);
});
