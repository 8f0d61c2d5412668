import type { AniFile, AniLayer } from '#engine/ani/frames';

const FRAMES = 24;
/** Width and height in pixels of the area in which weather particles appear. */
const [WIDE, HIGH] = [400, 340];

interface Way {
  readonly picture: string;
  readonly count: number;
  readonly size: number;
  /** Distance in pixels that a particle moves while it is visible. */
  readonly by: readonly [x: number, y: number];
  readonly turn?: number;
}

/** Creates a layer for each particle. Start positions and times differ, so that some particles are always visible. */
function drifting({ picture, count, size, by: [dx, dy], turn = 0 }: Way): AniLayer[] {
  return Array.from({ length: count }, (_, i) => {
    const [x, y] = [40 - ((i * 137) % WIDE), ((i * 89) % (HIGH - Math.min(HIGH - 40, dy))) + 10];
    const from = (i * 7) % (FRAMES / 2);
    const to = from + FRAMES / 2;
    const scale = size * (0.7 + ((i * 31) % 10) / 20);
    const at = (way: number) => ({ x: x + dx * way, y: y + dy * way, rotation: turn * way });
    return {
      picture,
      anchorX: 0.5,
      anchorY: 0.5,
      keys: [
        { f: 0, alpha: 0, scaleX: scale, scaleY: scale },
        { f: from, ...at(0), alpha: 0 },
        { f: from + 2, ...at(0.17), alpha: 1 },
        { f: to - 3, ...at(0.75), alpha: 1 },
        { f: to, ...at(1), alpha: 0 },
      ],
    };
  });
}

const air = (way: Way): AniFile => ({ interval: 80, frames: FRAMES, layers: drifting(way) });

/** Weather animations of the towns on the river. Positions are relative to the town's weather icon. */
export const weatherAnis: Readonly<Record<string, AniFile>> = {
  'ani/invest/ty.ani': air({ picture: 'effect/light/sun.png', count: 7, size: 0.5, by: [0, 12], turn: 60 }),
  'ani/invest/dy.ani': air({ picture: 'ui/invest/cloud.png', count: 4, size: 0.8, by: [70, 0] }),
  'ani/invest/df.ani': air({ picture: 'ui/invest/petal.png', count: 14, size: 1, by: [190, 60], turn: 300 }),
  'ani/invest/xy.ani': air({ picture: 'ui/invest/drop.png', count: 26, size: 1, by: [-26, 190] }),
  'ani/invest/xx.ani': air({ picture: 'ui/invest/flake.png', count: 22, size: 1, by: [24, 130], turn: 90 }),
};
