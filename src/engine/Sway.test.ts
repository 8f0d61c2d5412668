import { expect, it } from 'vitest';
import { clock } from './Clock';
import { Node } from './Node';

it('leaves no offset when a press effect interrupts a shake', () => {
  const { sway } = new Node();
  sway.from({ x: 40 }, 200);
  clock.step(50);
  // Simulate the press effect: shrink the node, then restore its size.
  sway.to({ scaleX: 0.9 }, 70);
  clock.step(70);
  sway.to({ scaleX: 1 }, 70);
  clock.step(70);
  expect([sway.x, sway.scaleX]).toEqual([0, 1]);
});
