import type { Browser } from 'playwright-core';
import { Instruments } from './Instruments';

const TIMES = 15;
/** What the work below takes on the machine that the limits were set on. */
const MS = 9;

/** How many times as long the same script takes here and now: divided by that, milliseconds mean the same everywhere. */
export async function measurePace(browser: Browser): Promise<number> {
  const page = await browser.newPage();
  const instruments = await Instruments.attach(page);
  const times: number[] = [];
  for (let i = 0; i < TIMES; i++) times.push(await instruments.timeOf('Task', () => page.evaluate(work)));
  await page.close();
  // Whatever else the machine does only adds to it.
  return Math.min(...times) / MS;
}

/** Records, names and lists, as the game has them. */
function work(): number {
  const records = new Map(Array.from({ length: 20_000 }, (_, id) => [id, { id, name: `${(id * 7919) % 20_000}` }]));
  const sorted = [...records.values()].sort((a, b) => (a.name < b.name ? -1 : 1));
  return (JSON.parse(JSON.stringify(sorted)) as unknown[]).length;
}
