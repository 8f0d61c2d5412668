import type { AniFile } from '#engine/ani/frames';

/** Animation when a shop hires a worker: a figure jumps up beside the shop's worker count. */
export const newWorkerAni: AniFile = {
  interval: 100,
  frames: 9,
  layers: [
    {
      picture: 'ui/kit/icon/friend.png',
      anchorX: 0.5,
      anchorY: 0.5,
      keys: [
        { f: 0, x: 0, y: 0, scaleX: 0.4, scaleY: 0.4, alpha: 0, ease: 'quadOut' },
        { f: 3, x: 0, y: -44, scaleX: 0.62, scaleY: 0.62, alpha: 1, ease: 'quadInOut' },
        { f: 6, x: 0, y: -40, scaleX: 0.58, scaleY: 0.58, alpha: 1, ease: 'quadIn' },
        { f: 9, x: 0, y: 0, scaleX: 0.3, scaleY: 0.3, alpha: 0 },
      ],
    },
  ],
};
