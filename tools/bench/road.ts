import type { Browser } from 'playwright-core';
import { BrowserDriver } from '../../tests/driver/browser';
import { enter } from '../../tests/driver/enter';
import { startWorld } from '../../world/world';
import { clientFiles } from '../lib/client';
import { Instruments } from './Instruments';

export interface Road {
  /** Processor time of the page, in ms, up to the login window. */
  readonly login: number;
  /** And up to the city. */
  readonly city: number;
}

const TIMES = 5;

/** What the way into the game costs a new player's page. */
export async function measureRoad(browser: Browser): Promise<Road> {
  const world = await startWorld({ port: 0, resources: await clientFiles() });
  try {
    const roads: Road[] = [];
    for (let i = 0; i < TIMES; i++) roads.push(await walk(browser, world.url, `walker${i}`));
    const least = (part: keyof Road): number => Math.min(...roads.map((road) => road[part]));
    return { login: least('login'), city: least('city') };
  } finally {
    await world.close();
  }
}

async function walk(browser: Browser, url: string, name: string): Promise<Road> {
  const context = await browser.newContext({ viewport: { width: 375, height: 667 }, hasTouch: true });
  try {
    const page = await context.newPage();
    const instruments = await Instruments.attach(page);
    const game = await BrowserDriver.on(page, url);
    await page.waitForFunction(() => !document.querySelector('#launch:not(.gone)'));
    const login = await instruments.time('Task');
    await enter(game, name);
    return { login, city: await instruments.time('Task') };
  } finally {
    await context.close();
  }
}
