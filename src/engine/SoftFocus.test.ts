import { expect, it } from 'vitest';
import { clock } from './Clock';
import { Node } from './Node';
import { setOutOfFocus } from './SoftFocus';

it('dims the background instead of blurring it on slow devices', () => {
  const node = new Node();
  const look = () => [node.filters.length > 0 && 'blurred', node.view.tint < 0xffffff && 'dark'].filter(Boolean).join();
  const looksAfter = (frameMs: number): string => {
    setOutOfFocus(node, true);
    for (let frame = 0; frame < 60; frame++) clock.step(frameMs);
    const behind = look();
    setOutOfFocus(node, false);
    expect(look()).toBe('');
    return behind;
  };
  // Frames of 33 ms are normal in power-saving mode, so they don't count as slow. After the slow frames of 60 ms,
  // backgrounds stay dimmed, even if later frames are fast.
  expect([33, 60, 16].map(looksAfter)).toEqual(['blurred', 'dark', 'dark']);
  expect(clock.count).toBe(0);
});
