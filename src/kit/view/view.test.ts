import { beforeEach, expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { NetRefusal } from '#framework/net/NetRefusal';
import { PagedList } from '#framework/util/PagedList';
import { parseRankRange } from '#framework/util/parseRankRange';
import { createAutoPlay } from './createAutoPlay';
import { LineUp } from './LineUp';

const answers = () => new Promise((resolve) => setTimeout(resolve));

it('team keeps the slots of its other members when a member leaves', () => {
  const team = new LineUp(3, [5, 0, 6]);
  expect([team.toggle(5), team.toggle(7), team.slots]).toEqual([true, true, [7, 0, 6]]);
  team.fill([6, 9, 8]);
  expect([team.slots, team.toggle(8), team.chosen]).toEqual([[7, 9, 6], false, [7, 9, 6]]);
});

it.each([
  ['4_10', 4, true, '4-10'],
  ['4_10', 11, false, '4-10'],
  ['1', 1, true, '1'],
])('rank range "%s" contains rank %i: %s', (text, place, isIn, label) => {
  expect([parseRankRange(text).has(place), parseRankRange(text).label]).toEqual([isIn, label]);
});

it('list loads each page once and ignores outdated responses', async () => {
  const waiting: ((rows: number[]) => void)[] = [];
  const pages = new PagedList<number>(
    2,
    () => new Promise((resolve) => waiting.push(resolve)),
    () => {},
  );
  void pages.restart();
  void pages.restart();
  waiting[0]!([1, 2]);
  waiting[1]!([3, 4]);
  await answers();
  expect([pages.rows, pages.isWhole]).toEqual([[3, 4], false]);
  void pages.more();
  void pages.more();
  waiting[2]!([5]);
  await answers();
  expect([pages.rows, pages.isWhole, waiting.length]).toEqual([[3, 4, 5], true, 3]);
});

let steps = 0;
const owner = {};
beforeEach(() => {
  steps = 0;
  clock.clearAll(owner);
});

it.each([
  ['returns false', async () => ++steps < 3, 3],
  ['is refused', async () => (++steps < 2 ? true : Promise.reject(new NetRefusal(7))), 2],
])('automatic play ends when a step %s', async (_, step, count) => {
  const run = createAutoPlay(owner, step, 100);
  run.start();
  run.start();
  for (let i = 0; i < 5; i++) {
    await answers();
    clock.step(100);
  }
  expect([steps, run.isRunning]).toEqual([count, false]);
});

it('automatic play ends when the player stops it during a step', async () => {
  const run = createAutoPlay(owner, async () => ++steps > 0, 100);
  run.start();
  run.stop();
  await answers();
  clock.step(200);
  expect(steps).toBe(1);
});

it('automatic play runs one step at a time after a quick stop and restart', async () => {
  const run = createAutoPlay(owner, async () => ++steps > 0, 100);
  run.start();
  run.stop();
  run.start();
  await answers();
  clock.step(100);
  await answers();
  expect([steps, run.isRunning]).toEqual([2, true]);
  run.stop();
});
