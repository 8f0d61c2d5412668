import { expect, it, vi } from 'vitest';
import { clock } from './Clock';
import { Timeline } from './Timeline';

it('stops a tween that follows a callback', () => {
  const node = { x: 0 };
  const called = vi.fn();
  const timeline = new Timeline().call(called).to(node, { x: 100 }, 100).play();
  clock.step(50);
  timeline.stop();
  clock.step(100);
  expect([called.mock.calls.length, node.x]).toEqual([1, 50]);
});
