import { beforeAll, expect, it } from 'vitest';
import { Clock } from './Clock';
import { Newcomer } from './testing/Newcomer';
import { createWorld } from './world';

const MINUTE = 60;
const TEN_MINUTES = 10 * MINUTE;

let newcomer: Newcomer;
/** In the first so many seconds, or between two moments. */
const rewards = (to: number, from = 0) => newcomer.rewards.filter((time) => from < time && time <= to);

beforeAll(async () => {
  const world = await createWorld({ clock: new Clock(() => Date.UTC(2026, 5, 1, 4)) });
  newcomer = new Newcomer(world);
  await newcomer.playUntil(120 * MINUTE);
  return () => world.close();
});

it('has something for her every twenty seconds or so, for the first ninety minutes', () => {
  const first = rewards(TEN_MINUTES);
  const waits = first.map((time, i) => time - (first[i - 1] ?? 0));
  expect(Math.max(...waits)).toBeLessThan(60);
  for (const minutes of [10, 30, 60, 90]) {
    expect((minutes * MINUTE) / rewards(minutes * MINUTE).length).toBeLessThan(20);
  }
});

it('still pays who stays for the second hour', () => {
  expect(rewards(120 * MINUTE, 90 * MINUTE).length).toBeGreaterThan(15);
});

it('leaves main tasks for tomorrow, and sends nobody to a place that is still closed', async () => {
  expect(await newcomer.mainTask()).toBeDefined();
  expect([...newcomer.tooEarly]).toEqual([]);
});
