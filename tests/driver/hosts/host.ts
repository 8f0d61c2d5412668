import type { Page } from 'playwright-core';
import { type DriverMethods, waitForViews } from '../waitForViews';
import { installMiniGameHost } from './installMiniGameHost';
import { installNativeShell } from './installNativeShell';

declare global {
  interface Window {
    /** Names of the fake host's methods that the game has called, in order. */
    asked: string[];
    secrets: string[];
  }
}

/** Account on the local server that the fake host logs in with. */
export interface HostAccount {
  readonly userName: string;
  readonly password: string;
}

export const HOST_KINDS = ['mini', 'android', 'ios'] as const;
/** Fake host for tests: "mini" is a mini-game host, the others are native shells. */
export type HostKind = (typeof HOST_KINDS)[number];

/** Installs a fake mini-game host or native shell for all documents that this page loads from now on. */
export async function installHost(page: Page, name: HostKind, userName = 'alin'): Promise<void> {
  const account: HostAccount = { userName, password: 'plum-petals-7' };
  // Some compilers wrap functions in this helper, which doesn't exist on the page.
  await page.addInitScript('globalThis.__name = (one) => one');
  if (name === 'mini') await page.addInitScript(installMiniGameHost, account);
  else await page.addInitScript(installNativeShell, { ...account, os: name });
}

/** Enters the main city with the account that the fake host provides. Greeting popups may still be open. */
export async function enterFromHost(
  name: HostKind,
  game: DriverMethods<'tap' | 'text' | 'views' | 'advance'>,
): Promise<void> {
  if (name !== 'mini') {
    await game.tap('btnOk');
    // Wait for the server's name: the controls still move until it appears.
    await game.text('textDis');
    for (const control of ['check', 'btnLogin']) await game.tap(control);
  }
  await waitForViews(game, isInCity);
}

export const isInCity = (views: readonly string[]): boolean => views.includes('MainCityView');

/** Reads the names of the fake host's methods that the game has called, in order. */
export const readHostCalls = (page: Page): Promise<string[]> => page.evaluate(() => window.asked);
/** Reads the passwords, keys and tokens of the fake host, which the game must not reveal. */
export const readHostSecrets = (page: Page): Promise<string[]> => page.evaluate(() => window.secrets);
