import { expect, it } from 'vitest';
import { shouldSkipFrame } from './pace';

/** Counts the frames that the game runs within a second at this refresh rate. */
function countFrames(hertz: number, slow: boolean): number {
  let frames = 0;
  let last = 0;
  for (let i = 1; i <= hertz; i++) {
    const now = (i * 1000) / hertz;
    if (shouldSkipFrame(now - last, slow)) continue;
    last = now;
    frames++;
  }
  return frames;
}

it.each([
  [60, 60, 30],
  [90, 90, 30],
  [120, 60, 30],
  [144, 72, 36],
])('limits a %i Hz screen to %i frames a second, %i in slow mode', (hertz, fast, slow) => {
  expect([countFrames(hertz, false), countFrames(hertz, true)]).toEqual([fast, slow]);
});
