import { expect, it } from 'vitest';
import { clock } from './Clock';
import { Node } from './Node';
import { setOutOfFocus } from './SoftFocus';

it('blurs as long as the phone keeps up, and never again once it does not', () => {
  const node = new Node();
  const isBlurredAfter = (frameMs: number): boolean => {
    setOutOfFocus(node, true);
    for (let frame = 0; frame < 60; frame++) clock.step(frameMs);
    const isBlurred = node.filters.length > 0;
    setOutOfFocus(node, false);
    return isBlurred;
  };
  // Half the frames are left out to save power.
  expect([33, 60, 16].map(isBlurredAfter)).toEqual([true, false, false]);
  expect([node.filters, clock.count]).toEqual([[], 0]);
});
