import type { AniFile } from '#engine/ani/frames';

/** Hand that taps a target. The fingertip touches the point 0, 0. */
export const tappingHandAni: AniFile = {
  interval: 50,
  frames: 22,
  layers: [
    {
      picture: 'ui/kit/scene/pointingHand.png',
      anchorX: 0.2,
      anchorY: 0.07,
      keys: [
        { f: 0, x: 16, y: 22, rotation: -7, scaleX: 0.9, scaleY: 0.9, ease: 'quadInOut' },
        { f: 8, x: 0, y: 0, rotation: 0, scaleX: 0.84, scaleY: 0.84, ease: 'quadInOut' },
        { f: 11, x: 0, y: 0, rotation: 0, scaleX: 0.84, scaleY: 0.84, ease: 'quadInOut' },
        { f: 22, x: 16, y: 22, rotation: -7, scaleX: 0.9, scaleY: 0.9 },
      ],
    },
  ],
};
