/**
 * Minimum milliseconds between two frames, at the normal frame rate (60 per second) and the slow one (30). More frames,
 * as on 120 Hz screens, would drain the battery and speed up frame-based timers.
 */
const MIN_FRAME_MS = 10;
const MIN_SLOW_FRAME_MS = 26;

/** Whether to skip a frame to limit the frame rate. `passed` is the time since the last frame in milliseconds. */
export const shouldSkipFrame = (passed: number, slow: boolean): boolean =>
  passed < (slow ? MIN_SLOW_FRAME_MS : MIN_FRAME_MS);
