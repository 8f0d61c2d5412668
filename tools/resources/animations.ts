import { introAni } from '#assets/ani/introAni';
import { coin } from '#assets/ani/market';
import { storyCityAnis } from '#assets/ani/storyCity';
import { tappingHandAni } from '#assets/ani/tappingHandAni';
import { contestResultAnis } from '#assets/ani/verdict';
import { weatherAnis } from '#assets/ani/weather';
import { newWorkerAni } from '#assets/ani/workers';
import type { AniFile, AniLayer } from '#engine/ani/frames';
import { asJson, type ResourceFiles } from './files';
import { namedEffects, namedFiles } from './named';

/** Picture used in placeholder animations. */
export const LIGHT_PICTURE = 'effect/light/sun.png';
const FRAME_COUNT = 12;

/** Animation layer with a light that grows from frame `from` on, then shrinks and fades until frame `to`. */
function light(x: number, y: number, size: number, from: number, to: number): AniLayer {
  const middle = (from + to) / 2;
  return {
    picture: LIGHT_PICTURE,
    anchorX: 0.5,
    anchorY: 0.5,
    keys: [
      { f: from, x, y, scaleX: 0, scaleY: 0, alpha: 0, rotation: 0, ease: 'quadOut' },
      { f: middle, scaleX: size, scaleY: size, alpha: 1, ease: 'quadIn' },
      { f: to, scaleX: size * 0.4, scaleY: size * 0.4, alpha: 0, rotation: 60 },
    ],
  };
}

/**
 * Placeholder for an animation that hasn't been drawn: lights that twinkle within a square. Can be played once or in a
 * loop.
 */
const twinkling = (side: number): AniFile => ({
  interval: 80,
  frames: FRAME_COUNT,
  layers: [
    [0.5, 0.5, 0.8, 0, 10],
    [0.22, 0.3, 0.35, 1, 7],
    [0.8, 0.25, 0.45, 3, 9],
    [0.72, 0.78, 0.4, 5, 11],
    [0.25, 0.75, 0.3, 4, 12],
  ].map(([x = 0, y = 0, size = 0, from = 0, to = 0]) => light(x * side, y * side, (size * side) / 200, from, to)),
});

const drawn: Readonly<Record<string, AniFile>> = {
  'ani/guide/guideShou.ani': tappingHandAni,
  'ani/OpenningAnimation2.ani': introAni,
  'ani/market/gold.ani': coin,
  'ani/building/PeopelAdd.ani': newWorkerAni,
  ...storyCityAnis,
  ...contestResultAnis,
  ...weatherAnis,
};

const ANIMATION = /^ani\/.+\.ani$/;

/** Side length of a placeholder animation, in pixels. Smaller for `getNewClothes`, which the game shows enlarged. */
const placeholderSize = (path: string): number => (path.includes('getNewClothes') ? 100 : 180);

/** Content of an animation file, or null if the path doesn't belong to an animation. */
export const animationResource = (path: string): Buffer | null =>
  ANIMATION.test(path) ? asJson(drawn[path] ?? twinkling(placeholderSize(path))) : null;

/** Files of all frame animations whose names appear in the source code. */
export async function animationFiles(): Promise<ResourceFiles> {
  const effects = (await namedEffects()).map((name) => `ani/${name}.ani`);
  return new Map(
    [...(await namedFiles(/\.ani$/)), ...effects].map((path) => [path, async () => animationResource(path)!]),
  );
}
