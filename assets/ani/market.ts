import type { AniFile } from '#engine/ani/frames';

/** Animation file with a spinning coin: `ani/market/gold.ani`. */
export const coin: AniFile = {
  interval: 50,
  frames: 12,
  layers: [
    {
      picture: 'ui/kit/icon/coin.png',
      anchorX: 0.5,
      anchorY: 0.5,
      keys: [
        { f: 0, x: 0, y: 0, scaleX: 0.7, scaleY: 0.7, ease: 'quadIn' },
        { f: 6, x: 0, y: 0, scaleX: 0.08, scaleY: 0.7, ease: 'quadOut' },
        { f: 12, x: 0, y: 0, scaleX: 0.7, scaleY: 0.7 },
      ],
    },
  ],
};
