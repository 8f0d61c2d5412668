import { expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { BaseVO } from './BaseVO';
import { FrameExecutor } from './FrameExecutor';
import { ResultsLagMgr } from './ResultsLagMgr';
import { Utils } from './Utils';

const frames = (count: number): void => {
  for (let i = 0; i < count; i++) clock.step(16);
};

it('repeats the action of a held button faster and faster', () => {
  const owner = {};
  let calls = 0;
  Utils.startFuncTick(owner, () => calls++);
  frames(100);
  expect(calls).toBe(10);
  frames(50);
  expect(calls).toBe(20);
  frames(10);
  expect(calls).toBe(30);
  clock.release(owner);
  frames(10);
  expect(calls).toBe(30);
});

it('FrameExecutor waits some frames between queued callbacks', () => {
  const queue = new FrameExecutor(10);
  const seen: string[] = [];
  for (const name of ['a', 'b']) queue.regist(() => seen.push(name));
  queue.execute();
  queue.execute();
  frames(9);
  expect(seen).toEqual(['a']);
  frames(1);
  expect(seen).toEqual(['a', 'b']);
  frames(10);
  expect(queue.isExecute).toBe(false);
});

it('FrameExecutor drops the oldest callback when too many are queued', () => {
  const queue = new FrameExecutor(1, 2);
  const seen: string[] = [];
  for (const name of ['a', 'b', 'c', 'd']) {
    queue.regist(() => seen.push(name));
    queue.execute();
  }
  frames(3);
  expect(seen).toEqual(['a', 'c', 'd']);
});

it('ResultsLagMgr delays callbacks until the story step ends', () => {
  const seen: number[] = [];
  const result = (n: number) => () => void seen.push(n);
  ResultsLagMgr.lag(result(0));
  ResultsLagMgr.launch();
  ResultsLagMgr.lag(result(1), 1);
  ResultsLagMgr.lag(result(2), 2);
  expect(seen).toEqual([0]);
  ResultsLagMgr.settle(undefined, (a, b) => b.priority - a.priority);
  ResultsLagMgr.lag(result(3));
  expect(seen).toEqual([0, 2, 1, 3]);
});

it('BaseVO copies only the fields of a message that the server has sent', () => {
  class Shop extends BaseVO {
    level = 1;
    name = 'tea';
    isSeen = false;
  }
  const message = Object.assign(Object.create({ name: 'default' }), { level: 0 });
  expect({ ...Shop.from(message) }).toEqual({ level: 0, name: 'tea', isSeen: false });
  const known = Object.assign(new Shop(), { level: 7, name: 'silk', isSeen: true });
  expect({ ...known.copySrc(message) }).toEqual({ level: 0, name: 'tea', isSeen: true });
  expect(Shop.from(JSON.parse('{"__proto__":{"level":9}}'))).toBeInstanceOf(Shop);
});
