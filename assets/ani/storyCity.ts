import type { AniFile, AniLayer } from '#engine/ani/frames';
import {
  boatPositions,
  canal,
  cityTile,
  crossings,
  lanternAt,
  pointsAlong,
  type Spot,
  uniqueRoads,
} from '../art/cityRoads';

const GLINT = 'ui/mainline/glint.png';
const LANTERN = 'ui/mainline/lantern.png';

const FRAMES = 60;
/**
 * Light reflections on the water. Each is visible for `frames` frames and drifts `way` pixels downstream. `apart` is
 * the distance between their start positions, in pixels.
 */
const GLINTS = { frames: 36, way: 54, apart: 38 };
const SWING = 7;

const isNear = ([x, y]: Spot, others: readonly Spot[], room: number): boolean =>
  others.some(([ox, oy]) => Math.hypot(ox - x, oy - y) < room);

/** Centres of the boats. `boatPositions` contains their lower left corners. */
const boatCentres = boatPositions.map(([x, y]): Spot => [x + 55, y - 42]);
const bridges = uniqueRoads.flatMap(([from, to]) => pointsAlong(from, to, 24));

/**
 * Light reflections along the canal, to the left and right of its centre line. None are placed near bridges and boats.
 */
const glints = canal.slice(1).flatMap((to, part) => {
  const from = canal[part]!;
  const way = Math.atan2(to[1] - from[1], to[0] - from[0]);
  const [dx, dy] = [Math.cos(way), Math.sin(way)];
  return pointsAlong(from, to, GLINTS.apart).flatMap(([x, y], i) => {
    const aside = [-34, 12, -10, 36][i % 4]!;
    const start: Spot = [x - dy * aside, y + dx * aside];
    const end: Spot = [start[0] + dx * GLINTS.way, start[1] + dy * GLINTS.way];
    const isFree = [start, end].every((spot) => !isNear(spot, bridges, 74) && !isNear(spot, boatCentres, 80));
    return isFree ? [{ start, end, rotation: (way * 180) / Math.PI, since: (i * 7) % (FRAMES - GLINTS.frames) }] : [];
  });
});

/** Animation over one of the eight tiles of the city map. `index` is 1 to 8. */
function cityAni(index: number): AniFile {
  const [left, top] = [((index - 1) % 4) * cityTile.width, index > 4 ? cityTile.height : 0];
  const isHere = ([x, y]: Spot): boolean =>
    x >= left && y >= top && x < left + cityTile.width && y < top + cityTile.height;
  const at = ([x, y]: Spot) => ({ x: Math.round(x - left), y: Math.round(y - top) });
  const water = glints
    .filter(({ start, end }) => isHere(start) && isHere(end))
    .map(({ start, end, rotation, since }): AniLayer => {
      const until = since + GLINTS.frames;
      const keys = [
        { f: 0, rotation: Math.round(rotation), alpha: 0 },
        { f: since, ...at(start), alpha: 0 },
        { f: since + GLINTS.frames / 2, alpha: 1 },
        { f: until, ...at(end), alpha: 0 },
      ];
      return { picture: GLINT, anchorX: 0.5, anchorY: 0.5, keys };
    });
  const lanterns = crossings
    .map(lanternAt)
    .filter(isHere)
    .map((spot, i): AniLayer => {
      const turn = i % 2 ? SWING : -SWING;
      const keys = [
        { f: 0, ...at(spot), rotation: turn, ease: 'quadInOut' as const },
        { f: FRAMES / 2, rotation: -turn, ease: 'quadInOut' as const },
        { f: FRAMES, rotation: turn },
      ];
      return { picture: LANTERN, anchorX: 0.5, keys };
    });
  return { interval: 50, frames: FRAMES, layers: [...water, ...lanterns] };
}

/** Animations over the story's city map: reflections on the canal, and lanterns that swing at the crossings. */
export const storyCityAnis: Readonly<Record<string, AniFile>> = Object.fromEntries(
  [1, 2, 3, 4, 5, 6, 7, 8].map((index) => [`ani/map/dt_${index}.ani`, cityAni(index)]),
);
