import type { Browser } from 'playwright-core';
import { Instruments } from './Instruments';

const TIMES = 15;
/** Duration of `runBenchmark` on the reference machine, to which the limits in `benchLimits` apply. */
const REFERENCE_MS = 9;

/** Returns how many times slower this machine is than the reference machine. Divide measured times by it. */
export async function measureSlowdown(browser: Browser): Promise<number> {
  const page = await browser.newPage();
  const instruments = await Instruments.attach(page);
  const times: number[] = [];
  for (let i = 0; i < TIMES; i++) times.push(await instruments.timeOf('Task', () => page.evaluate(runBenchmark)));
  await page.close();
  // Use the fastest run: other processes can only add time.
  return Math.min(...times) / REFERENCE_MS;
}

/** Does typical work of the game: creates, sorts and copies records. */
function runBenchmark(): number {
  const records = new Map(Array.from({ length: 20_000 }, (_, id) => [id, { id, name: `${(id * 7919) % 20_000}` }]));
  const sorted = [...records.values()].sort((a, b) => (a.name < b.name ? -1 : 1));
  return (JSON.parse(JSON.stringify(sorted)) as unknown[]).length;
}
