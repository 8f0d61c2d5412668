import {
  boatPositions,
  canal,
  cityHeight,
  cityTile,
  cityWidth,
  crossings,
  lanternAt,
  pointsAlong,
  type Spot,
  uniqueRoads,
} from '../cityRoads';
import { blossom } from '../ornaments';
import { shop, shopNames } from '../shops';
import { lantern } from '../shops/parts';
import {
  type Art,
  art,
  cropStrip,
  drawEach,
  drawMany,
  ellipse,
  group,
  line,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { building, buildingNames } from '../town/buildings';
import { cottage, streetLamp } from './houses';
import { tree } from './nature';
import { boat } from './street';

/** Maximum height of houses and trees. Objects up to this far below a map tile can reach into the tile. */
const MAX_HEIGHT = 240;

const far = (a: Spot, b: Spot): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

const onRoads = [
  ...uniqueRoads.flatMap(([from, to]) => pointsAlong(from, to, 24)),
  ...crossings.flatMap(([x, y]) => [-80, -40, 40, 80].map((aside): Spot => [x + aside, y])),
];
const onWater = canal.slice(1).flatMap((to, i) => pointsAlong(canal[i]!, to, 24));

/** Whether a house or tree at this position leaves the roads visible and stays out of the canal. */
const isFree = ([x, y]: Spot, width: number, height: number): boolean =>
  !onRoads.some(([rx, ry]) => Math.abs(rx - x) < width / 2 + 52 && ry > y - height - 16 && ry < y + 62) &&
  !onWater.some(([wx, wy]) => Math.abs(wx - x) < width / 2 + 88 && wy > y - 70 && wy < y + 60);

interface PlacedObject {
  readonly at: Spot;
  readonly body: string;
}

const smooth = (points: readonly Spot[]): string =>
  drawEach(points, ([x, y], i) => {
    const before = points[i - 1];
    return before ? `S${(x + before[0]) / 2} ${y - 60} ${x} ${y}` : `M${x} ${y}`;
  });

/** Places houses, trees, street lamps and boats on the map. Returns them from back to front. */
function placeObjects(): PlacedObject[] {
  const roll = seededRandom('story city');
  const things: PlacedObject[] = [];
  const feet: { at: Spot; width: number }[] = [];
  const put = (
    count: number,
    width: number,
    height: number,
    draw: (x: number, y: number, i: number) => string,
  ): void => {
    for (let tries = 0, i = 0; tries < count * 60 && i < count; tries++) {
      const at: Spot = [roll.between(width / 2, cityWidth - width / 2), roll.between(height * 0.6, cityHeight + 30)];
      const isCrowded = feet.some(
        (other) => Math.abs(other.at[0] - at[0]) < (other.width + width) * 0.44 && Math.abs(other.at[1] - at[1]) < 74,
      );
      if (isCrowded || !isFree(at, width, height)) continue;
      feet.push({ at, width });
      things.push({ at, body: draw(at[0], at[1], i++) });
    }
  };
  const large = [...shopNames.map(shop), ...buildingNames.map(building)];
  const size = (scale: number) => (x: number, y: number, i: number) =>
    group(large[(i * 7) % large.length]!.body, { x: x - 180 * scale, y: y - 424 * scale, scale });
  put(24, 190, 200, size(0.54));
  put(34, 146, 150, size(0.42));
  put(60, 84, 104, (x, y) => {
    const tall = roll.between(66, 92);
    const wall = roll.pick(['#fbe6cf', '#f9d8d0', '#e6def5', '#dcebf2']);
    const roof = roll.pick(['#e58a7c', '#8fa5d8', '#d99a6c', '#7fb79a']);
    return ellipse(x, y, 52, 9, '#4a274030') + group(cottage(tall, wall, roof), { x: x - 39, y: y - tall });
  });
  put(190, 46, 64, (x, y) =>
    tree(
      x,
      y,
      roll.between(0.5, 0.85),
      roll.pick(['#7fc084', '#9ad19a', '#8bc98f']),
      roll.chance(0.4) ? '#f9b3c2' : '',
    ),
  );
  for (const crossing of crossings) {
    const [x, y] = lanternAt(crossing);
    const at: Spot = [x - 20, y + 62];
    // Draw only the lamp post and its arm: the lantern is a separate picture that swings.
    things.push({ at, body: line(`M${at[0]} ${y}H${x + 2}`, '#5d4468', 3) + streetLamp(...at, 0.62) });
  }
  for (const [x, y] of boatPositions) {
    things.push({ at: [x, y], body: group(boat().body, { x, y: y - 80, scale: 0.5 }) });
  }
  return things.sort((a, b) => a.at[1] - b.at[1]);
}

/** Draws the story's city map. `top` and `height` limit the drawing to a horizontal strip of the map. */
export function storyCity(top = 0, height = cityHeight): Art {
  const roll = seededRandom('story ground');
  const water = smooth(canal);
  const lane = ([from, to]: (typeof uniqueRoads)[number]): string => `M${from.join(' ')}L${to.join(' ')}`;
  const paths = drawEach(uniqueRoads, lane);
  const planks = drawEach(
    uniqueRoads.flatMap(([from, to]) =>
      pointsAlong(from, to, 15).filter((spot) => onWater.some((wet) => far(wet, spot) < 92)),
    ),
    ([x, y]) => rect(x - 5, y - 40, 10, 80, 3, '#c98f5f'),
  );
  const body =
    rect(0, 0, cityWidth, cityHeight, 0, verticalGradient('#c6e8b4', '#b2dfa4@50', '#9bd596')) +
    drawMany(70, () =>
      ellipse(
        roll.between(0, cityWidth),
        roll.between(0, cityHeight),
        roll.between(80, 220),
        roll.between(30, 80),
        '#ffffff2a',
      ),
    ) +
    line(water, '#f0dcb4', 178) +
    line(water, '#57afcf', 150) +
    line(water, '#93dadf', 104) +
    line(paths, '#d9ab82', 106) +
    line(paths, '#fbe9d2', 90) +
    planks +
    line(paths, '#eccba4', 4, 'stroke-dasharray="16 20"') +
    drawEach(
      crossings,
      ([x, y]) =>
        ellipse(x, y + 5, 108, 62, '#d9ab82') +
        ellipse(x, y, 106, 60, '#fbe9d2') +
        ellipse(x, y, 84, 46, 'none', `${stroke('#f0d2b0', 5)} stroke-dasharray="14 10"`),
    ) +
    drawMany(150, () =>
      blossom(
        roll.between(0, cityWidth),
        roll.between(0, cityHeight),
        roll.between(5, 9),
        roll.pick(['#ffffff', '#ffd3da', '#ffe9a8']),
      ),
    ) +
    drawEach(
      placeObjects().filter(({ at: [, y] }) => y > top - 10 && y < top + height + MAX_HEIGHT),
      ({ body }) => body,
    );
  return art(cityWidth, height, top ? group(body, { y: -top }) : body);
}

const halves = new Map<number, Art>();

/** Tile of the story's city map. Indexes 1 to 4 are the upper row, 5 to 8 the lower one. */
export function storyCityTile(index: number): Art {
  const top = index > 4 ? cityTile.height : 0;
  const half = halves.get(top) ?? storyCity(top, cityTile.height);
  halves.set(top, half);
  return cropStrip(half, ((Math.max(1, index) - 1) % 4) * cityTile.width, cityTile.width);
}

/** Glint on the canal, 64 x 10. */
export const cityGlint = (): Art => art(64, 10, ellipse(32, 5, 31, 4, '#ffffffd0'));

/** Lantern that swings on the arm of a street lamp, 44 x 54. */
export const cityLantern = (): Art => art(44, 54, lantern(22, 15));
