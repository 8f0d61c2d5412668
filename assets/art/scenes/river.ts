import type { IconName } from '../icons';
import { applyLight, type Light, lights } from '../light';
import { blossom } from '../ornaments';
import { townHouses, townSize } from '../riverTowns';
import {
  type Art,
  art,
  circle,
  cropStrip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { type House, houseArt } from '../town/buildings';
import { fronts } from '../town/fronts';
import { roofs } from '../town/roofs';
import { lanterns } from './festive';
import { cloud, hills, petal, sceneHeight, sceneTop, tree } from './nature';
import { boat } from './street';

const WIDTH = 2400;
/** SVG path of the river, which passes below each town. */
const BED =
  'M-160 1180C120 1330 520 1330 600 1120C660 930 700 850 800 850C920 850 980 960 1010 1110C1050 1320 1420 1330 1480 1100C1520 930 1560 850 1660 850C1780 850 1830 960 1870 1100C1920 1290 2200 1300 2560 1180';

/** Light at dusk. Windows are drawn dark: the client lights the windows of houses that players occupy. */
const dusk: Light = { tint: '#f4dde2', veil: ['#6a4a90', 0.12], lamps: false };

interface Town {
  readonly wall: string;
  readonly tile: string;
  readonly cloth: string;
  readonly goods: readonly IconName[];
  /** Roof of the town's largest house. */
  readonly roof: keyof typeof roofs;
}

const towns: readonly Town[] = [
  { wall: '#fdebd0', tile: '#5c9f86', cloth: '#4a8f74', goods: ['tea', 'cake', 'fish'], roof: 'pagoda' },
  { wall: '#e8eff8', tile: '#5f94cc', cloth: '#4a7ab4', goods: ['ship', 'fish', 'salt'], roof: 'tower' },
  { wall: '#f4e2f4', tile: '#a884d0', cloth: '#8a64bc', goods: ['silk', 'hanger', 'dress'], roof: 'theatre' },
  { wall: '#f6ead8', tile: '#c97a5a', cloth: '#b0604a', goods: ['pot', 'tea', 'gift'], roof: 'dome' },
  { wall: '#fde2d6', tile: '#e2705e', cloth: '#c4505a', goods: ['perfume', 'flower', 'carriage'], roof: 'hall' },
];

const SMALL = [roofs.barn, roofs.canvas, roofs.hall, roofs.barn] as const;
const MEDIUM = [roofs.hall, roofs.theatre] as const;

function housesOf({ wall, tile, cloth, goods, roof }: Town): House[] {
  const look = (over: Partial<House>): House => ({
    wall,
    tile,
    cloth,
    goods,
    roof: roofs.hall,
    front: fronts.shop,
    ...over,
  });
  return [
    ...SMALL.map((own, i) =>
      look({ roof: own, tile: i % 2 ? tile : lighter(tile, 0.25), wall: lighter(wall, 0.1 * i) }),
    ),
    ...MEDIUM.map((own) => look({ roof: own, front: fronts.gate, tile: darker(tile, 0.06) })),
    look({ roof: roofs[roof], front: fronts.gate }),
  ];
}

/** Stone quay with steps down to the water. */
const quay = (): string => {
  const { width } = townSize;
  const stones = drawMany(10, (i) => `M${i * 48 + 10} 360v24`);
  return (
    ellipse(width / 2, 330, width / 2 - 4, 66, verticalGradient('#b8dca0', '#94c98c')) +
    rect(4, 346, width - 8, 40, 14, verticalGradient('#f3e2cc', '#cbb09a'), stroke('#a98a78', 3)) +
    line(`M12 366H${width - 12}${stones}`, '#a98a7870', 2.5) +
    drawMany(3, (i) => rect(196 + i * 6, 384 + i * 8, 78 - i * 12, 10, 3, i % 2 ? '#d9c0aa' : '#e9d3bd'))
  );
};

/** River town at dusk. Its windows are dark, since the client lights those of houses that players occupy. */
export function riverTown(index: number): Art {
  const { width, height, body } = townArt(index);
  return art(width, height, applyLight(body.replaceAll('url(#w-', 'url(#v-').replaceAll('url(#g-', 'url(#r-'), dusk));
}

const lampsLit = (index: number): Art => {
  const { width, height, body } = townArt(index);
  return art(width, height, applyLight(body, { ...dusk, lamps: true }));
};

function townArt(index: number): Art {
  const town = towns[(index - 1) % towns.length]!;
  const houses = housesOf(town);
  const order = townHouses.map((place, i) => ({ ...place, i })).sort((a, b) => a.y - b.y);
  const standing = order.map(({ x, y, scale, i }) => {
    const { body, width, height } = houseArt(houses[i]!);
    return group(body, { x: x - (width * scale) / 2, y: y - height * scale, scale });
  });
  const trees = [44, 232, 426].map((x, i) =>
    tree(x, 338, 0.55, i % 2 ? '#86c58a' : '#9ad19a', i === 1 ? '#f9b3c2' : ''),
  );
  return art(townSize.width, townSize.height, quay() + standing.join('') + trees.join(''));
}

/** Round emblem with the town's largest house, 200 x 200. */
export function townEmblem(index: number): Art {
  const [house] = housesOf(towns[(index - 1) % towns.length]!).slice(-1);
  const { body, width } = houseArt(house!);
  const tint = towns[(index - 1) % towns.length]!.tile;
  return art(
    200,
    200,
    circle(100, 106, 92, darker(tint, 0.3)) +
      circle(100, 100, 94, verticalGradient('#fffaee', lighter(tint, 0.35))) +
      circle(100, 100, 84, radialGradient(lighter(tint, 0.85), lighter(tint, 0.4))) +
      group(body, { x: 100 - width * 0.23, y: 0, scale: 0.46 }),
  );
}

/** Buildings of a guild, which its members upgrade by donating goods. */
const strongholds: readonly House[] = [
  {
    roof: roofs.barn,
    front: fronts.shop,
    wall: '#f8e4bc',
    tile: '#c9804a',
    cloth: '#6f9a5c',
    goods: ['bag', 'tea', 'cake'],
  },
  {
    roof: roofs.hall,
    front: fronts.gate,
    wall: '#dfe8f6',
    tile: '#5c84c0',
    cloth: '#4a6ca8',
    goods: ['ship'],
    sign: [170, 'guild'],
  },
  { roof: roofs.tower, front: fronts.gate, wall: '#f6dcd0', tile: '#c4573c', cloth: '#b9474c', goods: ['telescope'] },
];
export const guildStronghold = (index: number): Art => houseArt(strongholds[(index - 1) % strongholds.length]!);

/** Lit window, 90 x 90. It marks a house in a town as occupied by a player. */
export const litWindow = (): Art =>
  art(
    90,
    90,
    circle(45, 45, 44, glow('#ffd98ae0', '#ffb85a70@46', '#ff9a5a00')) +
      rect(32, 30, 26, 30, 8, emissiveGradient('#fffbe0', '#ffd070'), stroke('#b8744a', 2.5)) +
      line('M45 31V59M33 45H57', '#b8744a', 2.5),
  );

/** Flag on an occupied house in the guild war, 44 x 62. Its colour shows who holds the house. */
export const flag = (tint: string): Art =>
  art(
    44,
    62,
    rect(6, 4, 5, 56, 2.5, verticalGradient('#c99a6a', '#8f6450')) +
      circle(8.5, 5, 4.5, '#ffe08a') +
      path(
        'M11 8Q24 2 40 10L33 20L40 31Q24 24 11 31Z',
        verticalGradient(lighter(tint, 0.3), tint),
        stroke('#fffaee', 2.5),
      ),
  );

/** Lanterns along the quay of a town, 470 x 90. Shown if the player's guild holds most of the occupied houses. */
export const quayLanterns = (): Art =>
  art(
    townSize.width,
    90,
    applyLight(lanterns([4, 6], [236, 6], 4, '#f2605a') + lanterns([234, 6], [466, 6], 4, '#f2605a'), lights.evening),
  );

/** Particles of the weather animations over the towns. */
export const weatherParticles: Readonly<Record<string, () => Art>> = {
  cloud: () => art(160, 80, cloud(80, 50, 0.9, '#f6ecf4d0', '#dcc4dcd0')),
  petal: () => petal('#ffb9c8'),
  drop: () => art(10, 34, line('M7 3L3 31', '#dff0ffd0', 3)),
  flake: () => art(20, 20, circle(10, 10, 7, radialGradient('#ffffff', '#ffffffc0@60', '#ffffff00'))),
};

/** Boat that stands for one of the player's teams in a town, 132 x 90. */
export const riverBoat = (): Art => art(132, 90, group(boat().body, { scale: 0.6 }));

/** The river reflects the evening sky: warm in the distance, blue in the foreground. */
const water = (): string =>
  line(BED, verticalGradient('#8f8fcc', '#6f8fc8@50', '#4f86b8'), 230) +
  line(BED, verticalGradient('#f6b4b4', '#b3a4d8@36', '#6f9fd0@70', '#5f9ccc'), 206);

/** Reflections of light on the river, only where it runs horizontally. */
const shimmer = (): string => {
  const roll = seededRandom('shimmer');
  const xs = Array.from({ length: 220 }, () => roll.between(0, WIDTH)).filter((x) => Math.abs(bedAt(x) - 1065) > 150);
  return drawEach(xs, (x) => {
    return ellipse(
      x,
      bedAt(x) + roll.between(-74, 74),
      roll.between(16, 62),
      roll.between(2, 4.5),
      roll.pick(['#fff6e0b0', '#ffd8c890']),
    );
  });
};

/** Backdrop of the city battle: one river town with all lamps lit, 750 wide. */
export function riverBackdrop(): Art {
  const [left, town] = [425, 2];
  const { body, width, height } = lampsLit(town);
  const view = riverValley().body + group(body, { x: 800 - width / 2, y: 640 - height / 2 });
  const lanternsAt = group(quayLanterns().body, { x: 800 - width / 2, y: 775 });
  return cropStrip(art(WIDTH, sceneHeight, view + lanternsAt), left, 750);
}

/** Approximate y of the river's centre line at `x`. */
const bedAt = (x: number): number => 1065 + 215 * Math.cos(((x - 330) / 440) * Math.PI);

/** Background of the guild war's map: a river landscape at dusk, without towns and boats. */
export function riverValley(): Art {
  const roll = seededRandom('river valley');
  const horizon = sceneTop + 360;
  const meadow = drawMany(90, () =>
    ellipse(
      roll.between(0, WIDTH),
      roll.between(horizon + 80, sceneHeight),
      roll.between(60, 200),
      roll.between(12, 36),
      roll.pick(['#ffe9c81c', '#5b7f9a1c', '#ffffff14']),
    ),
  );
  const flowers = drawMany(180, () =>
    blossom(
      roll.between(0, WIDTH),
      roll.between(horizon + 150, sceneHeight),
      roll.between(6, 10),
      roll.pick(['#ffffff', '#ffd3da', '#ffe08a']),
    ),
  );
  const trees = Array.from(
    { length: 90 },
    () => [roll.between(0, WIDTH), roll.between(horizon + 90, sceneHeight - 20)] as const,
  )
    .filter(([x, y]) => Math.abs(y - bedAt(x)) > 165)
    .sort((a, b) => a[1] - b[1])
    .map(([x, y], i) => tree(x, y, roll.between(0.55, 1), i % 3 ? '#74b893' : '#94cc98', i % 3 ? '' : '#f7a8bc'));
  return art(
    WIDTH,
    sceneHeight,
    rect(
      0,
      0,
      WIDTH,
      sceneHeight,
      0,
      verticalGradient('#5c5aa6', '#9a6cb4@12', '#ee94a4@22', '#ffc79a@30', '#ffe4c0@40'),
    ) +
      circle(1230, horizon - 60, 330, radialGradient('#fff0c0', '#ffd29ab0@30', '#ffb88a00')) +
      circle(1230, horizon - 70, 70, verticalGradient('#fffae6', '#ffd09a')) +
      drawEach(
        [
          [260, 130, 1.2],
          [760, 70, 0.9],
          [1560, 120, 1.2],
          [2060, 80, 1],
        ],
        ([x = 0, y = 0, size = 1]) => cloud(x, sceneTop + y, size, '#ffd9d4', '#e9a4b4'),
      ) +
      hills(WIDTH, horizon + 10, 150, '#b79ac4', 'river far') +
      hills(WIDTH, horizon + 60, 110, '#8f9cc0', 'river middle') +
      hills(WIDTH, horizon + 130, 90, '#9cc4a4', 'river near') +
      rect(0, horizon + 125, WIDTH, sceneHeight, 0, verticalGradient('#c4dca4', '#9ccca0@34', '#70ae9c')) +
      meadow +
      flowers +
      line(BED, '#4f7f88', 262) +
      line(BED, '#f2d3b0', 250) +
      water() +
      shimmer() +
      trees.join(''),
  );
}
