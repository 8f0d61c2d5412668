import type { Page } from 'playwright-core';
import { type Played, waitForViews } from '../waitForViews';
import { miniGame } from './miniGame';
import { shell } from './shell';

declare global {
  interface Window {
    /** What a stand-in was asked for, in order, and what it handed out that lets somebody act as the player. */
    asked: string[];
    secrets: string[];
  }
}

/** The world's account that a stand-in logs in. */
export interface HostAccount {
  readonly userName: string;
  readonly password: string;
}

export const HOSTS = ['mini', 'android', 'ios'] as const;
export type HostName = (typeof HOSTS)[number];

/** Puts a mini-game host, or a native shell, around the pages that this one opens from now on. */
export async function putHost(page: Page, name: HostName, userName = 'alin'): Promise<void> {
  const account: HostAccount = { userName, password: 'plum-petals-7' };
  // Some compilers give functions their names with this helper, which the page lacks.
  await page.addInitScript('globalThis.__name = (one) => one');
  if (name === 'mini') await page.addInitScript(miniGame, account);
  else await page.addInitScript(shell, { ...account, os: name });
}

/** From the first page into the city, where the host knows the player. Greetings may open there. */
export async function enterFrom(name: HostName, game: Played<'tap' | 'text' | 'views' | 'advance'>): Promise<void> {
  if (name !== 'mini') {
    await game.tap('btnOk');
    // The page still moves under the finger until all is there that it tells.
    await game.text('textDis');
    for (const control of ['check', 'btnLogin']) await game.tap(control);
  }
  await waitForViews(game, isInCity);
}

export const isInCity = (views: readonly string[]): boolean => views.includes('MainCityView');

export const asked = (page: Page): Promise<string[]> => page.evaluate(() => window.asked);
export const secrets = (page: Page): Promise<string[]> => page.evaluate(() => window.secrets);
