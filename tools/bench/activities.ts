import type { Browser } from 'playwright-core';
import { CmdCode } from '#protocol/codes';
import { BrowserDriver } from '#tests/driver/browser';
import { enter } from '#tests/driver/enter';
import { activityInfo, runningRounds } from '#world/kit/activity/rounds';
import { calendar } from '#world/kit/calendar';
import { endRecruitWeek, runAllActivities } from '#world/testing/past';
import { startWorld } from '#world/world';
import { clientFileReader } from '../lib/client';
import { Instruments } from './Instruments';
import { measureSlowdown } from './pace';

const TIMES = 9;

/** Measures the CPU time to process the list of all activities, in milliseconds of the reference machine. */
export async function measureActivities(browser: Browser): Promise<number> {
  const world = await startWorld({ port: 0, resources: await clientFileReader() });
  const { lines } = calendar;
  const page = await browser.newPage({ hasTouch: true });
  try {
    const instruments = await Instruments.attach(page);
    const game = await BrowserDriver.on(page, world.url);
    await enter(game);
    await game.settle();
    const [player] = world.online();
    // Start all activities, including those that only some players see.
    runAllActivities();
    Object.assign(world.options, { notices: true });
    endRecruitWeek(player!);
    const dynamicActivityInfo = runningRounds(player!).map(activityInfo);
    const idle: number[] = [];
    const all: number[] = [];
    for (let i = 0; i < TIMES; i++) {
      await game.answer(CmdCode.GetDynamicActivityInfo, { dynamicActivityInfo });
      idle.push(await instruments.timeOf('Task', () => page.evaluate(repeatRequest, 0)));
      all.push(await instruments.timeOf('Task', () => page.evaluate(repeatRequest, CmdCode.GetDynamicActivityInfo)));
      await game.settle();
    }
    return (Math.min(...all) - Math.min(...idle)) / (await measureSlowdown(browser));
  } finally {
    calendar.lines = lines;
    await page.close();
    await world.close();
  }
}

/**
 * Repeats the login request with this message code, and waits until the page has processed the response. Code 0 sends
 * no request, to measure how long the waiting alone takes.
 */
async function repeatRequest(code: number): Promise<void> {
  if (code) void window.driver!.askAgain(code);
  await new Promise((next) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = next;
    port2.postMessage(null);
  });
}
