import { expect, it } from 'vitest';
import { Clock, clock } from './Clock';
import { tween } from './Tween';

it('runs a repeating timer only once after a long frame', () => {
  const time = new Clock();
  const ticks: number[] = [];
  const tick = () => ticks.push(time.now);
  time.loop(33.3, null, tick);
  for (let i = 0; i < 10; i++) time.step(10);
  expect(ticks).toEqual([40, 70, 100]);
  time.step(1000);
  expect(ticks).toHaveLength(4);
  time.step(40);
  expect(ticks).toHaveLength(5);
});

it('replaces a timer of the same owner and method', () => {
  const time = new Clock();
  const owner = {};
  let calls = 0;
  const add = (by: number) => {
    calls += by;
  };
  time.once(10, owner, add, [1]);
  time.once(10, owner, add, [10]);
  time.once(10, owner, add, [100], false);
  time.step(10);
  expect(calls).toBe(110);
  time.loop(10, owner, add, [1]);
  time.late.loop(10, owner, add, [1]);
  time.release(owner);
  time.step(100);
  expect([calls, time.count, time.late.count]).toEqual([110, 0, 0]);
});

it('keeps running the other timers when one throws', () => {
  const time = new Clock();
  const seen: string[] = [];
  time.once(0, null, () => {
    seen.push('first');
    time.once(0, null, () => seen.push('added'));
    throw new Error('expected by this test');
  });
  time.once(0, {}, () => seen.push('second'));
  time.step(16);
  expect(seen).toEqual(['first', 'second']);
  time.step(16);
  expect(seen).toEqual(['first', 'second', 'added']);
});

it('scales game time, but not real time', () => {
  const time = new Clock();
  time.scale = 10;
  time.step(5);
  expect([time.now, time.real.now]).toEqual([50, 5]);
});

it('stops a tween when its target is destroyed', () => {
  const target = { x: 0, y: 5, destroyed: false };
  let done = 0;
  tween(target, { x: 100 }, 100, { delay: 50, done: () => done++ });
  tween(target, { y: 6 }, 0, { done: () => done++ });
  expect(target.y).toBe(5);
  clock.step(100);
  expect([target.x, target.y, done]).toEqual([50, 6, 1]);
  target.destroyed = true;
  clock.step(100);
  expect([target.x, done]).toEqual([50, 1]);
});
