import type { Browser, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import type { BrowserDriver } from '../driver/browser';
import {
  enterFromHost,
  type HostKind,
  installHost,
  isInCity,
  readHostCalls,
  readHostSecrets,
} from '../driver/hosts/host';
import { returnToCity } from '../driver/returnToCity';
import { waitForViews } from '../driver/waitForViews';
import { connectToBrowser, openGamePage, SMALL_SCREEN } from './visit';

let browser: Browser;
beforeAll(async () => {
  browser = await connectToBrowser();
});
afterAll(() => browser.close());

/** Console output and analytics reports of the page, which must not contain secrets. */
let output: string[] = [];
let serverSigns: string[] = [];

async function start(host: HostKind, query = ''): Promise<BrowserDriver> {
  const page = await browser.newPage(SMALL_SCREEN);
  output = [];
  serverSigns = [];
  page.on('response', async (response) => {
    if (response.url().endsWith('check.do')) serverSigns.push((await response.json()).serverSign);
  });
  page.on('console', (message) => output.push(message.text()));
  page.on('request', (request) => request.url().endsWith('/flume') && output.push(request.postData() ?? ''));
  await installHost(page, host, `in-${host}`);
  return openGamePage({ page, address: `${inject('url')}?guide=1&local=1${query}` });
}

async function checkSecrets(page: Page): Promise<void> {
  const known = [...(await readHostSecrets(page)), ...serverSigns].filter(Boolean);
  expect(known.length).toBeGreaterThan(2);
  expect(known.filter((secret) => output.some((text) => text.includes(secret)))).toEqual([]);
  expect(output.some((text) => text.includes('login_server_complete'))).toBe(true);
}

const ENTERED = ['SelectServer', 'SelectRole', 'EnterGame'];

it('logs a new player of a mini-game host straight into the city', async () => {
  const game = await start('mini');
  await enterFromHost('mini', game);
  await returnToCity(game);
  const calls = await readHostCalls(game.page);
  const road = ['keepScreenOn', 'init', 'hideWxLoading', 'login', 'acceptInvite'];
  expect(calls.filter((call) => road.includes(call) || call.startsWith('submit'))).toEqual([
    ...road,
    ...ENTERED.map((kind) => `submit ${kind}`),
  ]);
  await checkSecrets(game.page);
  expect(game.errors).toEqual([]);
});

it('keeps the canvas above the home indicator in a native shell', async () => {
  const page = await browser.newPage({ viewport: { width: 375, height: 600 } });
  const device = await page.context().newCDPSession(page);
  await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 34 } });
  await installHost(page, 'ios');
  const params = encodeURIComponent('{"platform":"ios","bottomHeight":"40"}');
  await openGamePage({ page, address: `${inject('url')}?native=1&deviceParams=${params}` });
  const foot = async () => {
    const { y, height } = (await page.locator('#game').boundingBox())!;
    return y + height;
  };
  expect(await foot()).toBe(566);
  await device.send('Emulation.setSafeAreaInsetsOverride', { insets: {} });
  await page.setViewportSize({ width: 375, height: 700 });
  await expect.poll(foot).toBe(680);
  await page.close();
});

it("keeps the text input over its field when a native shell's keyboard opens", async () => {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 }, hasTouch: true });
  await installHost(page, 'android');
  // The address lacks "native=1", so the game shows its own login form instead of the shell's.
  const game = await openGamePage({ page });
  await game.tap('btnOk');
  await game.tap('inputUsername');
  await page.setViewportSize({ width: 375, height: 333 });
  const besideField = async () => {
    const { y, height } = (await page.locator('body > input').boundingBox())!;
    return Math.abs(y + height / 2 - (await game.place('inputUsername')).y);
  };
  await expect.poll(besideField).toBeLessThan(5);
  await page.close();
});

it('logs the player in again after the native shell has logged out', async () => {
  const game = await start('ios', '&native=1&versionName=V1.2&versionCode=3&packageName=example.plum');
  const enter = [...ENTERED.map((kind) => `sendGameStatics: ${kind}`), 'enterServer:'];
  const message = (type: string): string => `sendMessageToPlatform: ${type}`;
  await enterFromHost('ios', game);
  await returnToCity(game);
  const first = await readHostCalls(game.page);
  expect(first).toEqual([
    'GameJSBridge',
    'init:',
    message('getDeviceInfoAgain'),
    message('checkUpdate'),
    'login:',
    ...enter,
    message('updateUserInfo'),
    'GameJSBridge',
    'sendGameStatics: 2',
  ]);

  await game.page.evaluate(() => {
    window.onNativeSendLogoutCallback!(0);
    window.onNativeSendLogoutCallback!(0);
  });
  await game.tap('btnLogin');
  await waitForViews(game, isInCity);
  await returnToCity(game);
  expect((await readHostCalls(game.page)).slice(first.length)).toEqual([
    message('resetUserInfo'),
    'hide',
    message('checkUpdate'),
    'login:',
    ...enter,
    message('updateUserInfo'),
  ]);
  await checkSecrets(game.page);
  expect(game.errors).toEqual([]);
});
