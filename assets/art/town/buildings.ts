/*
 * Puts together the houses of the city map from interchangeable parts: a table row names a roof, a
 * ground floor and colours, and `houseArt` calls and stacks them. `building` looks a name up among
 * the houses first, then among the trees, which are drawn by functions of their own. All pictures
 * share a 360 x 440 canvas with its middle at x 180, and the roofs and ground floors rely on
 * meeting near y 214.
 */
import type { IconName } from '../icons';
import { blossom } from '../ornaments';
import { floor, shopShadow } from '../shops/parts';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  seededRandom,
  verticalGradient,
} from '../svg';
import { type Front, fronts, pottedBushes } from './fronts';
import { type Roof, roofs, tradeSign } from './roofs';

/**
 * Describes a house as data, so that a new one needs only a table row as long as an existing roof
 * and ground floor suit it.
 */
export interface House {
  readonly roof: Roof;
  readonly front: Front;
  /**
   * Colour of the ground floor's wall. The `stalls` front ignores it, and the roofs with upper
   * storeys use wall colours of their own.
   */
  readonly wall: string;
  readonly tile: string;
  /**
   * Colours the doors, columns and awnings, and in a lighter tone is passed to the potted bushes.
   */
  readonly cloth: string;
  /**
   * How many are shown depends on `front`: `shop` lines all of them up, `gate` shows only the
   * first, `stalls` puts one in each of its three stalls, and `hall` and `shrine` show none.
   */
  readonly goods?: readonly IconName[];
  /** Sign on the front of the house: `y` of its centre, and its icon. */
  readonly sign?: readonly [y: number, trade: IconName];
}

/**
 * The height of a sign in the table below goes with the roof: 128 for `dome`, 136 for `theatre`,
 * 166 for `barn`, 170 for `hall`, and 232 for `pagoda` and `tower`. On `barn` that is the centre
 * of the round window. When a house gets another roof, change the `y` of its sign as well.
 */
const { pagoda, tower, dome, hall, theatre, barn, canvas } = roofs;

/** Houses on the city map, by the suffix of their picture's name: `jsh` for `maincity_building_jsh`. */
const houses: Readonly<Record<string, House>> = {
  jsh: { roof: hall, front: fronts.hall, wall: '#fbdcc4', tile: '#e0705e', cloth: '#b94a56', sign: [170, 'duel'] },
  bt: { roof: dome, front: fronts.hall, wall: '#dfeaf8', tile: '#5f9fd0', cloth: '#4a7ab4', sign: [128, 'potion'] },
  aa: { roof: pagoda, front: fronts.hall, wall: '#f8e2c0', tile: '#4a8fb0', cloth: '#3f6f98', sign: [232, 'guild'] },
  kz: {
    roof: theatre,
    front: fronts.shop,
    wall: '#f6dcf0',
    tile: '#c86aa8',
    cloth: '#9a5fc0',
    goods: ['dress', 'silk', 'fan'],
    sign: [136, 'megaphone'],
  },
  bb: { roof: barn, front: fronts.gate, wall: '#f8e4bc', tile: '#c9804a', cloth: '#6f9a5c', goods: ['carriage'] },
  lc: { roof: tower, front: fronts.hall, wall: '#e4dcf6', tile: '#7d6fc4', cloth: '#6a58b0', sign: [232, 'mail'] },
  sczl: {
    roof: canvas,
    front: fronts.stalls,
    wall: '#fff3e0',
    tile: '#e8707a',
    cloth: '#e8707a',
    goods: ['fruit', 'lantern', 'cake'],
  },
  rcsc: {
    roof: theatre,
    front: fronts.hall,
    wall: '#fde0cc',
    tile: '#f0805e',
    cloth: '#c4505a',
    sign: [136, 'partner'],
  },
  jst: {
    roof: hall,
    front: fronts.shop,
    wall: '#dcf0e2',
    tile: '#4fa384',
    cloth: '#3f8f74',
    goods: ['dress', 'shoes', 'bag'],
    sign: [170, 'hanger'],
  },
  zhp: {
    roof: barn,
    front: fronts.shop,
    wall: '#e4ecc8',
    tile: '#7fae5a',
    cloth: '#d98a3c',
    goods: ['gift', 'chest', 'paw'],
    sign: [166, 'egg'],
  },
  smt: { roof: dome, front: fronts.shrine, wall: '#fde2ea', tile: '#ec8fae', cloth: '#c9587f', sign: [128, 'charm'] },
  wlcs: {
    roof: pagoda,
    front: fronts.shrine,
    wall: '#fbe0a8',
    tile: '#e0a03c',
    cloth: '#b9474c',
    sign: [232, 'flower'],
  },
  jjc: {
    roof: tower,
    front: fronts.shop,
    wall: '#d8eef0',
    tile: '#3f9a9a',
    cloth: '#2f7f88',
    goods: ['book', 'fan', 'wisdom'],
    sign: [232, 'brush'],
  },
  silkWay: {
    roof: dome,
    front: fronts.gate,
    wall: '#fbe3b4',
    tile: '#3fa39a',
    cloth: '#c8743c',
    goods: ['silk'],
    sign: [128, 'map'],
  },
  petHome: {
    roof: hall,
    front: fronts.gate,
    wall: '#fff0d2',
    tile: '#ef9a5c',
    cloth: '#7fae5a',
    goods: ['paw'],
    sign: [170, 'pet'],
  },
  catwalk: {
    roof: dome,
    front: fronts.shop,
    wall: '#fbe2ec',
    tile: '#b58ad8',
    cloth: '#e0709c',
    goods: ['fan', 'dress', 'hairpin'],
    sign: [128, 'crown'],
  },
  talkHall: {
    roof: barn,
    front: fronts.hall,
    wall: '#e2eede',
    tile: '#5f9fa8',
    cloth: '#4a7f86',
    sign: [166, 'speech'],
  },
  workshop: {
    roof: pagoda,
    front: fronts.gate,
    wall: '#fbdcc4',
    tile: '#d9705a',
    cloth: '#b9803a',
    goods: ['hammer'],
    sign: [232, 'gear'],
  },
  starHouse: {
    roof: theatre,
    front: fronts.gate,
    wall: '#dcd8f8',
    tile: '#6a6fc8',
    cloth: '#d04a64',
    goods: ['star'],
    sign: [136, 'music'],
  },
};

/**
 * Draws a blossoming tree hung with ribbons, scattered by a random generator with a fixed seed.
 * Ribbons and blossoms take their numbers from the same generator, and the ribbons are made first
 * although they are painted over the blossoms. Adding or removing a single roll for the ribbons
 * therefore also moves every blossom.
 */
function wishTree(): string {
  const roll = seededRandom('wishes');
  const ribbons = drawMany(30, () => {
    // Picks a direction and a distance from the middle of the treetop. The minimum of 30 keeps the
    // very centre free.
    const [turn, reach] = [roll.between(0, Math.PI * 2), roll.between(30, 128)];
    // Turns these into a point around 180, 170, with the height squashed to 0.78 to give a wide
    // oval. A quarter turn with reach 100 gives 180, 248 instead of 180, 270.
    const [x, y] = [180 + Math.cos(turn) * reach, 170 + Math.sin(turn) * reach * 0.78];
    return (
      line(
        `M${x} ${y}q${roll.between(-5, 5)} 14 0 ${roll.between(24, 42)}`,
        roll.pick(['#e0474f', '#f2605a', '#fbb437']),
        5,
      ) + circle(x, y, 4, '#ffd674')
    );
  });
  // A ball of blossom with a pale highlight to the upper left. The highlight reaches about 0.92 of
  // the radius from the centre, so it stays within the ball at any size.
  const crown = (x: number, y: number, r: number): string =>
    circle(x, y, r, verticalGradient('#ffd3da', '#f79bb4')) + circle(x - r * 0.3, y - r * 0.3, r * 0.5, '#ffe6ea70');
  // Painted from back to front: trunk and branches, balls of blossom, single blossoms, ribbons.
  // The base comes after the trunk to cover its foot, and the red band goes across the trunk last.
  return (
    path(
      `M152 ${floor}Q172 340 150 250L180 226L212 252Q190 340 212 ${floor}Z`,
      verticalGradient('#b98a6c', '#8f6450'),
    ) +
    line('M168 300Q120 260 96 214M192 296Q240 256 266 210', '#a5785e', 18) +
    drawEach(
      [
        [180, 92, 76],
        [104, 132, 66],
        [258, 134, 66],
        [72, 202, 50],
        [290, 202, 50],
        [180, 180, 82],
        [128, 216, 48],
        [236, 216, 48],
      ],
      ([x = 0, y = 0, r = 0]) => crown(x, y, r),
    ) +
    drawMany(34, () =>
      blossom(
        roll.between(50, 310),
        roll.between(40, 240),
        roll.between(7, 13),
        roll.pick(['#ffffff', '#ffe3e8', '#f9a5b6']),
      ),
    ) +
    ribbons +
    ellipse(180, floor - 2, 92, 18, '#dba57c') +
    ellipse(180, floor - 8, 90, 17, verticalGradient('#fff3e0', '#ecc9a4')) +
    rect(138, 352, 84, 26, 8, verticalGradient('#f2605a', '#c4444c')) +
    rect(138, 360, 84, 5, 2, '#ffd674')
  );
}

/** Plum trees that stand in front of the houses, to give the city depth. */
const plumTrees = (): string =>
  drawEach(
    [
      [112, 0.95, '#f9a5b6'],
      [252, 1.05, '#ffc9d2'],
    ],
    ([x, size, tint]) =>
      group(
        path('M-12 0Q-4 -90 -22 -150H14Q4 -80 14 0Z', verticalGradient('#a5705a', '#7d5044')) +
          drawEach(
            [
              [-48, -190, 50],
              [44, -196, 52],
              [0, -238, 60],
              [-6, -176, 54],
            ],
            ([cx = 0, cy = 0, r = 0]) =>
              circle(cx, cy, r, verticalGradient(lighter(`${tint}`, 0.4), darker(`${tint}`, 0.04))),
          ) +
          drawMany(16, (i) =>
            blossom(((i * 47) % 150) - 76, -140 - ((i * 61) % 140), 8 + (i % 3) * 3, i % 3 ? '#ffffff' : '#f78aa6'),
          ),
        { x: Number(x), y: floor, scale: Number(size) },
      ),
  );

/**
 * Holds functions rather than finished markup, so a tree is drawn only when asked for. A key that
 * is also in `houses` would never be reached, because `building` checks the houses first.
 */
const cityTrees: Readonly<Record<string, () => string>> = { xys: wishTree, yf3: plumTrees };

/** Names of the houses and groups of trees that `building` draws */
export const buildingNames = [...Object.keys(houses), ...Object.keys(cityTrees)];

/** Draws a house on a transparent background, 360 x 440, as large as the shops of the street. */
export function houseArt({ roof, front, wall, tile, cloth, goods = [], sign }: House): Art {
  // The roof goes over the ground floor to cover the top of its wall, and the sign goes over both.
  // Spreading `sign` supplies the height and the icon: [170, 'duel'] becomes tradeSign(180, 170,
  // 'duel').
  const body = front(wall, cloth, goods) + roof(tile) + (sign ? tradeSign(180, ...sign) : '');
  return art(360, 440, shopShadow + body + pottedBushes(lighter(cloth, 0.5)));
}

/** Draws a house or a group of trees on the city map. Falls back to the wish tree if the name is unknown. */
export function building(name: string): Art {
  // Undefined for the trees as well as for unknown names; the next line tells these two apart.
  const house = houses[name];
  return house ? houseArt(house) : art(360, 440, shopShadow + (cityTrees[name] ?? wishTree)());
}
