import { setImmediate } from 'node:timers/promises';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { GameConfig } from '#framework/config/GameConfig';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { provideMessages } from '#framework/net/messageClasses';
import { type Socket, SocketMgr } from '#framework/net/SocketMgr';
import { resetSingleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdProto } from '#protocol/pairs';
import { Clock } from '#world/Clock';
import { startWorld, type World } from '#world/world';
import { platformHooks } from '../hooks';
import { LogEvent } from '../log/LogEvent';
import { GameMgr } from '../procedure/GameMgr';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoadManager } from '../procedure/LoadManager';
import { login, register } from '../sdk/accounts';
import { type ReplyCallback, SdkPlatform } from '../sdk/SdkPlatform';
import { AccountManager } from './AccountManager';
import { registerLoginCommands } from './commands';
import { EnterGame } from './EnterGame';
import { LoginGameProxy } from './LoginGameProxy';
import { LoginProcedure } from './LoginProcedure';
import { type Question, talk } from './talk';

provideMessages(CmdProto);

vi.mock('#kit/assets/GlobalRes', () => ({ GlobalRes: {} }));

const account = { userName: 'alin', password: 'secret-petals' };
/** Id of a server that accepts new players, but isn't recommended. */
const OTHER_SERVER = 11;

/** Simulated platform that always logs in the same account. */
class Platform extends SdkPlatform {
  override login(_params: object, callback: ReplyCallback): void {
    login(account).then(callback, ({ text }) => talk.tip(text));
  }
}

const realFetch = globalThis.fetch;
let world: World;
let worldClock: Clock;
/** Simulated failures: the next `left` requests whose URL matches `service` fail. */
let failures: { service: RegExp; left: number };
let lostSockets: number;
/** Whether messages to the game server get lost, so that it never responds. */
let isSilent: boolean;
let underWay = 0;
/** Number of open loading overlays. Must be 0 at the end of each test. */
let covers = 0;
let questions: Question[];
let tips: string[];
const addresses: string[] = [];

beforeEach(async () => {
  worldClock = new Clock();
  world = await startWorld({ port: 0, clock: worldClock });
  failures = { service: /^$/, left: 0 };
  lostSockets = 0;
  isSilent = false;
  questions = [];
  tips = [];
  vi.stubGlobal('localStorage', memory());
  vi.stubGlobal('fetch', (url: string, options: RequestInit) => {
    const address = new URL(url, world.url).href;
    addresses.push(address);
    if (failures.service.test(address) && failures.left-- > 0) return Promise.reject(new TypeError('offline'));
    underWay++;
    return realFetch(address, options).finally(() => underWay--);
  });
  for (const level of ['debug', 'info', 'warn', 'error', 'log'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  vi.spyOn(talk, 'ask').mockImplementation((question) => void questions.push(question));
  vi.spyOn(talk, 'tip').mockImplementation((text) => void tips.push(text));
  vi.spyOn(ViewMgr.it, 'push').mockImplementation(() => {});
  vi.spyOn(ViewMgr.it, 'showLoading').mockImplementation((on) => void (covers += on ? 1 : -1));
  vi.spyOn(ViewMgr.it, 'clearLoading').mockImplementation(() => void (covers = 0));
  SocketMgr.it.createSocket = (url) => {
    const socket = new WebSocket(lostSockets-- > 0 ? 'ws://127.0.0.1:1/' : url) as unknown as Socket;
    if (isSilent) socket.send = () => {};
    return socket;
  };
  SdkPlatform.instance = new Platform();
  registerProxies([LoginGameProxy]);
  platformHooks.loginRequests = () => [
    { name: 'items', essential: true, send: () => SocketMgr.it.send(CmdCode.ItemList) },
  ];
  Http.init();
  LogEvent.deviceActivation();
  GameConfig.parseConfig(await configuration());
  await register(account);
  GameConfig.gameConfigInfo = null;
});

afterEach(async () => {
  expect(covers).toBe(0);
  SocketMgr.it.disconnect();
  Http.reset();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  Global.isIgnoreLoginAfterLogout = false;
  Global.isJuHeHouTai = true;
  AccountManager.it.setLoginServer(undefined);
  GlobalData.dispose();
  LoadManager.it.clear();
  await world.close();
});

const configuration = async () => (await fetch(GameConfig.getHouTaiGameConfigUrl(), { method: 'POST' })).json();

function memory() {
  const values = new Map<string, string>();
  return {
    values,
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => void values.set(key, value),
  };
}

/** Advances the clock and waits for the network until the condition holds. */
async function until(holds: () => unknown): Promise<void> {
  for (let i = 0; i < 300_000; i++) {
    if (holds()) return;
    // Don't advance the clock during requests: on a slow machine they would time out.
    if (underWay === 0 && i % 200 === 0) clock.step(100);
    await setImmediate();
  }
  throw new Error(`The login is stuck. Dialogs: ${questions.map(({ content }) => content)}. Tips: ${tips}`);
}

const isAsked = (): boolean => questions.length > 0;
const hasServer = (): boolean => AccountManager.it.getLoginServer() !== undefined;
const answer = (how: 'confirm' | 'cancel' = 'confirm'): void => questions.shift()![how]!();
const fail = (service: RegExp, times: number): void => void (failures = { service, left: times });

/** Starts the login as if the page had just been loaded. */
function enterLogin(): void {
  resetSingleton(LoginProcedure);
  GameProcedure.enterProcedure({ enterProcedure() {} });
  GameProcedure.loginGame();
}

async function play(): Promise<void> {
  void EnterGame.it.start();
  await until(() => LoadManager.it.isRequestEnd);
}

describe('login', () => {
  it('creates a role at the first login and uses it again at the second', async () => {
    enterLogin();
    await until(hasServer);
    expect(AccountManager.it.getLoginServer()!.id).toBe(128);
    await play();
    const { playerId, nickname } = GlobalData.player;
    expect(playerId).toBeGreaterThan(0);

    GameMgr.it.forceExitGame();
    AccountManager.it.setLoginServer(undefined);
    expect(GlobalData.isNew).toBe(true);
    await until(hasServer);
    expect(AccountManager.it.roleOn(128)).toMatchObject({ playerName: nickname });
    await play();
    expect(GlobalData.player.playerId).toBe(playerId);
    expect([...world.players.values()].filter((person) => !person.isNeighbour).length).toBe(1);
  });

  it('keeps account and server after leaving the game, until the login expires', async () => {
    registerLoginCommands();
    enterLogin();
    await until(hasServer);
    AccountManager.it.setLoginServer(AccountManager.it.getServerById(OTHER_SERVER));
    await play();
    const { playerId } = GlobalData.player;
    addresses.length = 0;
    AppFacade.it.sendNotification(NotifyName.FORCE_EXIT_GAME, true);
    await until(() => Global.isSdkLogin);
    expect(addresses.filter((address) => /login|check/.test(address))).toEqual([]);
    // The role list must contain the new role, although it was loaded before the role existed.
    const ownServers = AccountManager.it.getVerServerList(Language.p2).map(({ id }) => id);
    expect([ownServers.includes(OTHER_SERVER), AccountManager.it.getLvByServerId(OTHER_SERVER)]).toEqual([true, 1]);
    await play();
    expect(GlobalData.player.playerId).toBe(playerId);

    worldClock.advance(86_400_000);
    const closePage = vi.spyOn(SdkPlatform.instance, 'closePage');
    GameMgr.it.forceExitGame(true);
    expect(closePage).toHaveBeenCalled();
    void EnterGame.it.start();
    await until(() => addresses.some((address) => address.includes('check.do')));
    await until(() => !Global.isIgnoreLoginAfterLogout && Global.isSdkLogin);
    await play();
  });
});

it("shows the platform's reason if it refuses the login after a logout", async () => {
  enterLogin();
  await until(hasServer);
  vi.spyOn(SdkPlatform.instance, 'login').mockImplementationOnce((_, answer) =>
    answer('{"result":-1,"msg":"offline"}'),
  );
  GameMgr.it.forceExitGame();
  await until(() => tips.includes(`${Language.b40}:offline`));
  expect(Global.isSdkLogin).toBe(false);
});

it('repeats an expired login when the player starts the game', async () => {
  enterLogin();
  await until(hasServer);
  worldClock.advance(13 * 3_600_000);
  addresses.length = 0;
  void EnterGame.it.start();
  await until(() => addresses.some((address) => address.includes('check.do')));
  await until(() => Global.isSdkLogin);
  await play();
  expect(questions).toEqual([]);
});

describe('login with failing services', () => {
  const services: [string, RegExp, { lists?: boolean }?][] = [
    ['configuration', /upgrade/],
    ['account login', /login\.do/],
    ['login check', /check\.do/],
    ['server list', /partition/, { lists: true }],
    ['role list', /player\/list/, { lists: true }],
  ];

  it.each(services)(
    'completes the login after a single failure of the %s',
    async (name, service, { lists = false } = {}) => {
      Global.isJuHeHouTai = !lists;
      fail(service, 1);
      enterLogin();
      // The player has to repeat a failed account login. All other requests are retried automatically.
      if (name === 'account login') {
        await until(() => tips.includes(Language.networkFailed));
        SdkPlatform.instance.login({}, () => {});
        enterLogin();
      }
      await until(hasServer);
      expect(questions).toEqual([]);
    },
  );

  it.each(services)('reports a lasting failure of the %s to the player', async (_, service, options) => {
    Global.isJuHeHouTai = !options?.lists;
    fail(service, Number.POSITIVE_INFINITY);
    enterLogin();
    await until(() => isAsked() || tips.length > 0);
    expect(hasServer()).toBe(false);
    fail(/^$/, 0);
    if (isAsked()) answer();
    else enterLogin();
    await until(hasServer);
  });

  it("lets the player retry or go back if the game server can't be reached", async () => {
    enterLogin();
    await until(hasServer);
    lostSockets = 2;
    void EnterGame.it.start();
    await until(isAsked);
    answer();
    await until(isAsked);
    answer('cancel');
    AccountManager.it.setLoginServer(undefined);
    await until(hasServer);
    await play();
    expect(GlobalData.isNew).toBe(false);
  });

  it.each([
    ['never responds', () => void (isSilent = true)],
    [
      'fails to create a role',
      () => vi.spyOn(LoginGameProxy.re, 'sendPlayerReg').mockRejectedValueOnce(new Error('!')),
    ],
    ['responds without a new role', () => vi.spyOn(LoginGameProxy.re, 'sendPlayerReg').mockResolvedValueOnce()],
  ])('lets the player retry if the game server %s', async (_, break_) => {
    enterLogin();
    await until(hasServer);
    break_();
    void EnterGame.it.start();
    await until(isAsked);
    isSilent = false;
    answer();
    await until(() => LoadManager.it.isRequestEnd);
  });

  it('shows no dialog if the player leaves while entering the game', async () => {
    enterLogin();
    await until(hasServer);
    void EnterGame.it.start();
    GameMgr.it.forceExitGame();
    AccountManager.it.setLoginServer(undefined);
    await until(hasServer);
    expect(questions).toEqual([]);
  });

  it("offers a retry if essential data can't be loaded", async () => {
    enterLogin();
    await until(hasServer);
    let isBroken = true;
    platformHooks.loginRequests = () => [
      { name: 'broken', essential: true, send: () => (isBroken ? Promise.reject('no') : Promise.resolve()) },
    ];
    void EnterGame.it.start();
    await until(isAsked);
    expect(LoadManager.it.isRequestEnd).toBe(false);
    isBroken = false;
    answer();
    await until(() => LoadManager.it.isRequestEnd);
  });

  it('repeats failed requests for optional data during the game', async () => {
    const send = vi.fn().mockResolvedValue(null).mockRejectedValueOnce('busy').mockRejectedValueOnce('busy');
    platformHooks.loginRequests = () => [{ name: 'partners', send }];
    enterLogin();
    await until(hasServer);
    await play();
    expect(send).toHaveBeenCalledTimes(2);
    await until(() => send.mock.calls.length === 3);
  });
});
