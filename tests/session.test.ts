import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { goBack } from '#boot/backKey';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { gameHooks } from '#framework/hooks';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { UIHelper } from '#kit/UIHelper';
import { platformHooks } from '#platform/hooks';
import { FlumeClient } from '#platform/log/FlumeClient';
import { AccountManager } from '#platform/login/AccountManager';
import { talk } from '#platform/login/talk';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { Connection } from '#world/Connection';
import { Client } from '#world/testing/Client';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { enter, logInAgain, password, signUp } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

let world: World;
const consoleOutput: unknown[] = [];
const secrets: string[] = [password];

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error', 'log'] as const) {
    vi.spyOn(console, level).mockImplementation((...values) => void consoleOutput.push(values));
  }
  vi.spyOn(FlumeClient, 'append');
  world = await startTestWorld();
  await startClient(world);
  vi.spyOn(globalThis, 'fetch');
  vi.spyOn(localStorage, 'setItem');
  vi.spyOn(SocketMgr.it, 'send');
});
afterAll(() => world.close());

const inCity = (): Promise<unknown> => driver.until(() => driver.views().join() === 'MainCityView');

function noteSecrets(): void {
  const { token, serverSign } = AccountManager.it.getAccountInfo()!;
  secrets.push(token, serverSign);
}

it('completes a pending request after the connection was lost and restored', async () => {
  await enter(driver, 'alin');
  await inCity();
  const first = GlobalData.player.playerId;
  noteSecrets();

  world.players.get(first)!.connection!.close();
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Reopening);
  const held = SocketMgr.it.send(CmdCode.ItemList);
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Open);
  expect(await held).toBeDefined();

  GameMgr.it.forceExitGame();
  expect([GlobalData.isNew, ItemProxy.re.getItemVOs()]).toEqual([true, []]);
  await signUp(driver, 'bela');
  await inCity();
  noteSecrets();
  expect(GlobalData.player.playerId).not.toBe(first);
});

it('sends the login requests in their defined order', () => {
  const wanted = platformHooks.loginRequests().map(({ name }) => name);
  const asked = vi.mocked(SocketMgr.it.send).mock.calls.map(([code]) => String(code));
  const order = [...new Set(asked.slice(asked.lastIndexOf(wanted[0]!)))].filter((name) => wanted.includes(name));
  expect(order.length).toBeGreaterThan(60);
  expect(order).toEqual([...new Set(wanted)].filter((name) => order.includes(name)));
});

it('reports every start-up step to analytics in order', () => {
  const records = vi.mocked(FlumeClient.append).mock.calls.map(([record]) => record);
  const steps = records.filter(({ log_name }) => log_name === 'client_event').map(({ event_type }) => event_type);
  expect(steps.slice(0, steps.indexOf('login_server_complete') + 1)).toEqual([
    'open_app',
    'engine_init_pre',
    'engine_init_completed',
    'sdk_init_pre',
    'sdk_init_completed',
    'get_game_cfg_pre',
    'get_game_cfg_completed',
    'sdk_login_pre',
    'sdk_login_completed',
    'login_check_pre',
    'login_check_complete',
    'get_server_list_pre',
    'get_server_list_completed',
    'get_login_server_pre',
    'get_login_server_completed',
    'get_login_server_list_completed',
    'click_startgame',
    'loading_pre',
    'loading_completed',
    'connect_socket_pre',
    'connect_socket_complete',
    'login_server_pre',
    'login_server_complete',
  ]);
});

it('reveals no password, token or signature in logs, addresses or storage', () => {
  const addresses = vi.mocked(fetch).mock.calls.map(([address]) => String(address));
  const reports = vi.mocked(FlumeClient.append).mock.calls;
  const stored = vi.mocked(localStorage.setItem).mock.calls;
  const all = JSON.stringify([consoleOutput, addresses, reports, stored]);
  for (const known of ['alin', 'check.do', 'sdk_login_completed', 'agreeStatement']) expect(all).toContain(known);
  for (const secret of secrets) {
    expect(secret.length).toBeGreaterThan(8);
    expect(all).not.toContain(secret);
    expect(all).not.toContain(encodeURIComponent(secret));
  }
});

it('releases the listeners and timers of fifty closed dialogs', async () => {
  const open = async (): Promise<void> => {
    UIHelper.showCommonTipsView('花开了');
    await driver.tap('btnConfirm');
    await driver.until(() => driver.views().length === 1);
    await driver.advance(1000);
  };
  const left = (): number[] => [
    clock.count,
    clock.real.count,
    EventCenter.ED.listenerCount,
    AppFacade.dsp.listenerCount,
    AppFacade.it.mediatorCount,
    stage.listenerCount,
  ];
  await open();
  const before = left();
  for (let i = 0; i < 50; i++) await open();
  expect(left()).toEqual(before);
});

it('resumes the session even if its messages take more than ten seconds to arrive', async () => {
  const held: (() => void)[] = [];
  const { send } = Connection.prototype;
  const slow = vi.spyOn(Connection.prototype, 'send').mockImplementation(function (this: Connection, frame) {
    held.push(() => send.call(this, frame));
  });
  const [player] = world.online();
  player!.connection!.close();
  await driver.until(() => held.length > 4);
  for (const arrive of held.splice(0, 4)) {
    await driver.advance(4000);
    arrive();
  }
  slow.mockRestore();
  const connection = player!.connection;
  for (const arrive of held) arrive();
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Open);
  expect(player!.connection).toBe(connection);
});

it.each([
  ['immediately', () => {}],
  ['after a reconnect', () => [...world.online()][0]!.connection!.close()],
])('shows that a login on another device has ended the session: %s', async (_, before) => {
  vi.spyOn(world.accounts, 'passwordFits').mockResolvedValue(true);
  const reconnect = vi.spyOn(gameHooks, 'reconnectPlayer').mockRejectedValue(new NetRefusal());
  const tips = vi.spyOn(gameHooks, 'showTips');
  before();
  const { socket } = await Client.login(world, 'bela', { isNew: false });
  reconnect.mockRestore();
  await driver.sees('SessionEndDialog');
  UIHelper.showCommonTipsView('这一仗打完了');
  expect(await driver.text('SessionEndDialog/htmlContent')).toBe('您的账号在别处登录了');
  expect(tips).not.toHaveBeenCalled();
  await driver.tap('SessionEndDialog/btnConfirm');
  expect(socket.readyState).toBe(socket.OPEN);
  await logInAgain(driver, 'bela');
  await inCity();
});

it('returns to the login when the back key closes the session end dialog', async () => {
  GameMgr.it.onLogout();
  goBack();
  await driver.until(() => driver.views().includes('AccountDialog'));
  // The back key also cancels the dialog about a failed connection, instead of leaving the game.
  const back = vi.fn();
  talk.ask({ content: 'offline', confirm() {}, cancel: back });
  goBack();
  expect(back).toHaveBeenCalled();
});
