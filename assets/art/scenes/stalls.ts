import { type IconName, iconArt } from '../icons';
import { applyLight, type Light, lights, nearLamp, nightOnly } from '../light';
import { awningCloth, blossom } from '../ornaments';
import { lantern } from '../shops/parts';
import { coinFace, shadedLine, shadedRect, wood } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  clipEach,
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
  scaledArt,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { houseArt } from '../town/buildings';
import { fronts } from '../town/fronts';
import { roofs } from '../town/roofs';
import { smallPerson } from '../walkers';
import { lanterns } from './festive';
import { streetLamp } from './houses';
import { daySky, hills, sceneHeight, sceneTop, skyline, tree } from './nature';
import { palm, willow } from './plants';
import { boat, paving } from './street';

const WIDTH = 750;
const dusk: Light = { tint: '#f6dde0', veil: ['#7a4a90', 0.1], lamps: true };

// Market stalls. Each picture is 320 x 330 pixels.

interface Trade {
  readonly cloth: string;
  readonly goods: readonly IconName[];
}

/** Goods and cloth colours of the stalls, by region. */
const TRADES: readonly (readonly Trade[])[] = [
  [
    { cloth: '#5fb6a4', goods: ['tea', 'cake', 'fish'] },
    { cloth: '#6aa7d8', goods: ['fan', 'silk', 'flower'] },
    { cloth: '#e58fa8', goods: ['perfume', 'hairpin', 'mirror'] },
    { cloth: '#8cbf6a', goods: ['leaf', 'tea', 'pot'] },
    { cloth: '#a98be6', goods: ['dress', 'fan', 'shoes'] },
  ],
  [
    { cloth: '#e0a03c', goods: ['bag', 'cake', 'salt'] },
    { cloth: '#c9804a', goods: ['pot', 'iron', 'scissors'] },
    { cloth: '#d8705a', goods: ['book', 'brush', 'map'] },
    { cloth: '#b9904a', goods: ['gear', 'key', 'hammer'] },
    { cloth: '#e2b04c', goods: ['chest', 'lantern', 'bell'] },
  ],
  [
    { cloth: '#4fa384', goods: ['fruit', 'candy', 'fruit'] },
    { cloth: '#3f9ab0', goods: ['fish', 'salt', 'ship'] },
    { cloth: '#e58a5a', goods: ['perfume', 'fruit', 'cake'] },
    { cloth: '#d06aa0', goods: ['necklace', 'ring', 'shoes'] },
    { cloth: '#7fae5a', goods: ['flower', 'bouquet', 'leaf'] },
  ],
];

/** Looks up a stall's goods: "2-4" is the fourth entry of the second region. */
function tradeOf(name: string): Trade {
  const [country = 1, nth = 1] = name.split('-').map(Number);
  const own = TRADES[(country - 1) % TRADES.length]!;
  return own[(nth - 1) % own.length]!;
}

const ware = (name: IconName, x: number, y: number, scale: number): string =>
  group(iconArt(name).body, { x, y, scale });

/** Back layer of a stall, drawn behind the sellers: cloth, shelves and lamplight. */
export function stallBack(name: string): Art {
  const { cloth, goods } = tradeOf(name);
  return art(
    320,
    330,
    applyLight(
      ellipse(160, 316, 150, 12, '#4a274040') +
        nightOnly(ellipse(160, 190, 170, 130, glow('#ffd08a90', '#ffb86a00'))) +
        rect(34, 70, 252, 190, 4, verticalGradient(darker(cloth, 0.42), darker(cloth, 0.2))) +
        nightOnly(rect(34, 70, 252, 190, 4, emissiveGradient('#ffdf9cd8', '#ffb87080'))) +
        shadedRect(44, 128, 232, 9, 3, wood) +
        drawEach(goods, (name, i) => ware(name, 58 + i * 76, 82, 0.48)) +
        drawEach([38, 282], (x) => shadedLine(`M${x} 312V52`, wood, 11)),
      dusk,
    ),
  );
}

const awningOf = (cloth: string): string => group(awningCloth(316, 62, 10, cloth, '#fff6e8'), { x: 2, y: 34 });

/** Front layer of a stall, drawn over the sellers: counter, goods and awning. */
export function stallFront(name: string): Art {
  const { cloth, goods } = tradeOf(name);
  return art(
    320,
    330,
    applyLight(
      shadedRect(18, 218, 284, 26, 8, wood) +
        shadedRect(28, 242, 264, 72, 8, lighter(cloth, 0.42)) +
        rect(40, 258, 240, 8, 4, cloth) +
        drawEach(goods, (one, i) => ware(one, 118 + i * 58, 172, 0.58)) +
        awningOf(cloth) +
        shadedRect(4, 22, 312, 18, 7, wood) +
        drawEach([34, 286], (x) => lantern(x, 106, 0.9)),
      dusk,
    ),
  );
}

/** Coral awning and lanterns that mark the player's own stall. */
export const ownAwning = (): Art =>
  art(
    320,
    330,
    applyLight(
      awningOf('#f2605a') +
        shadedRect(4, 22, 312, 18, 7, '#fbc04e') +
        drawEach([30, 95, 160, 225, 290], (x) => lantern(x, 106, 1.2)),
      dusk,
    ),
  );

/** Jar that shows how much the player's stall has earned, 120 x 150. `fill` ranges from 0 to 9. */
export function coinJar(fill: number): Art {
  const roll = seededRandom('coins in a jar');
  const glass = 'M22 40Q10 52 10 70V126Q10 144 30 144H90Q110 144 110 126V70Q110 52 98 40Z';
  const top = 140 - fill * 10;
  const coins = Array.from({ length: 7 * fill }, (_, i) => {
    const y = 136 - Math.floor(i / 7) * 10 + roll.between(-3, 3);
    return { x: 18 + (i % 7) * 14 + roll.between(-3, 3), y };
  });
  return art(
    120,
    150,
    ellipse(60, 146, 46, 5, '#4a274050') +
      path(glass, verticalGradient('#ffffff50', '#fff3d870')) +
      clip(
        path(glass, '#000'),
        (fill > 0 ? rect(0, top, 120, 150, 0, verticalGradient('#ffc84a', '#e0902c')) : '') +
          drawEach(coins, ({ x, y }) =>
            group(coinFace(50, 50, 40, '#fbc04e', ''), { x: x - 9, y: y - 9, scale: 0.18 }),
          ),
      ) +
      path(glass, 'none', stroke('#ffffffd8', 5)) +
      path(glass, 'none', stroke('#b98aa0a0', 1.6)) +
      line('M22 66V118', '#ffffffd0', 6) +
      rect(18, 26, 84, 18, 8, verticalGradient('#f7c98e', '#c98a5a'), stroke('#8f5a44', 2.4)) +
      path('M30 44Q60 60 90 44', 'none', stroke('#f2605a', 6)) +
      circle(60, 54, 7, '#f2605a', stroke('#b9373f', 2)),
  );
}

// Backgrounds of the market streets. Views place the stalls on top.

const ground = (y: number): string =>
  paving(y, sceneHeight - y, WIDTH) +
  rect(0, y, WIDTH, 14, 0, verticalGradient('#fff0dc', '#c99b82')) +
  rect(0, y + 14, WIDTH, 50, 0, verticalGradient('#4a274055', '#4a274000'));

/** Lamplight on the ground in front of the stalls. */
const pools = (): string =>
  nightOnly(
    drawEach(
      [
        [210, 690, 190],
        [540, 690, 190],
        [375, 1010, 250],
        [186, 1364, 290],
        [566, 1364, 290],
      ],
      ([x = 0, y = 0, half = 0]) => ellipse(x, y, half, half * 0.34, glow('#ffd08ac0', '#ffa86a50@50', '#ffa86a00')),
    ),
  );

const water = (y: number, height: number): string =>
  rect(0, y, WIDTH, height, 0, verticalGradient('#5eb3cf', '#b9e9e0')) +
  nightOnly(
    line(
      drawMany(26, (i) => `M${(i * 137) % WIDTH} ${y + 10 + ((i * 53) % (height - 16))}h46`),
      emissiveGradient('#ffd08ab0'),
      4,
    ),
  );

const house = (x: number, y: number, scale: number, roof: keyof typeof roofs, wall: string, tile: string): string => {
  const { body } = houseArt({ roof: roofs[roof], front: fronts.hall, wall, tile, cloth: darker(tile, 0.12) });
  return group(body, { x: x - 180 * scale, y: y - 424 * scale, scale });
};

const KERB = sceneTop + 455;

const STREETS: readonly string[] = [
  // 江南 (south of the Yangtze): canal between white walls and willows
  skyline(WIDTH, KERB - 90, '#e6d6e2', 'canal town') +
    house(140, KERB - 66, 0.8, 'hall', '#fff8f0', '#6f8fa8') +
    house(390, KERB - 72, 0.66, 'pagoda', '#fff8f0', '#5f9fb0') +
    house(630, KERB - 66, 0.8, 'barn', '#fff8f0', '#7a94ac') +
    water(KERB - 74, 78) +
    group(boat().body, { x: 270, y: KERB - 136, scale: 0.86 }) +
    willow(36, KERB + 8, 1.5, '#8fcf9c') +
    willow(716, KERB + 8, 1.5, '#8fcf9c'),
  // 中原 (central plains): street below the city wall
  skyline(WIDTH, KERB - 150, '#ecd3b8', 'old city') +
    house(375, KERB - 118, 0.92, 'tower', '#f6dcb8', '#c9694a') +
    rect(0, KERB - 150, WIDTH, 156, 0, verticalGradient('#e2bd94', '#b98a6a')) +
    line(
      drawMany(5, (row) => `M0 ${KERB - 120 + row * 28}H750`),
      '#8f6450a0',
      2.5,
    ) +
    drawMany(13, (i) => rect(i * 62 - 14, KERB - 178, 38, 32, 3, verticalGradient('#eccaa2', '#c99a78'))) +
    path(
      `M300 ${KERB + 4}V${KERB - 74}Q375 ${KERB - 150} 450 ${KERB - 74}V${KERB + 4}Z`,
      verticalGradient('#6b3d4a', '#b9866c'),
    ) +
    tree(70, KERB + 6, 1.3, '#9fbf6a') +
    tree(690, KERB + 6, 1.3, '#9fbf6a'),
  // 岭南 (far south): harbour
  hills(WIDTH, KERB - 150, 130, '#9fd0b8', 'southern hills') +
    water(KERB - 170, 174) +
    group(boat().body, { x: 40, y: KERB - 250, scale: 1.2 }) +
    group(boat().body, { x: 470, y: KERB - 200, scale: 0.8 }) +
    house(330, KERB - 2, 0.62, 'dome', '#fff0dc', '#e58a6a') +
    palm(40, KERB + 10, 1.7) +
    palm(706, KERB + 10, 1.8),
];

type Stroller = readonly [who: string, x: number, y: number];

const BUYERS: readonly Stroller[] = [
  ['friend', 84, 868],
  ['child', 146, 884],
  ['poet', 604, 850],
  ['106', 664, 872],
  ['tailor', 60, 1012],
  ['sailor', 690, 1004],
  ['101', 376, 1244],
];

/** Draws people in a street: smaller the further away they are, and looking towards `middle`. */
const strolling = (people: readonly Stroller[], middle: number): string =>
  nearLamp(
    drawEach(people, ([who, x, y], i) => {
      const scale = 0.62 + (y - 850) / 1900;
      const person = smallPerson(who, 1 + (i % 2) * 2);
      return ellipse(x, y, 34 * scale, 8 * scale, '#4a274048') + group(person, { x, y, scale, flip: x > middle });
    }),
  );

/** Background of a region's market street, without the stalls. */
export function stallStreet(index: number): Art {
  return art(
    WIDTH,
    sceneHeight,
    daySky(WIDTH, true) +
      STREETS[(index - 1) % STREETS.length]! +
      ground(KERB) +
      pools() +
      lanterns([-30, sceneTop + 190], [390, sceneTop + 232], 5, '#f2605a') +
      lanterns([360, sceneTop + 232], [780, sceneTop + 190], 5, '#f47a68') +
      strolling(BUYERS, WIDTH / 2),
  );
}

// Pictures for the view in which the player selects a market area

interface MarketArea {
  readonly roofs: readonly (keyof typeof roofs)[];
  readonly wall: string;
  readonly tile: string;
  readonly leaf: string;
  readonly goods: readonly IconName[];
}
const MARKET_AREAS: readonly MarketArea[] = [
  {
    roofs: ['hall', 'pagoda', 'barn'],
    wall: '#fff8f0',
    tile: '#5f94ac',
    leaf: '#8fcf9c',
    goods: ['tea', 'fan', 'fish'],
  },
  {
    roofs: ['hall', 'tower', 'hall'],
    wall: '#f8e0bc',
    tile: '#cf6f4c',
    leaf: '#b9c46a',
    goods: ['pot', 'book', 'bell'],
  },
  {
    roofs: ['barn', 'dome', 'theatre'],
    wall: '#fff0dc',
    tile: '#4fa384',
    leaf: '#6fbf8a',
    goods: ['fruit', 'ship', 'candy'],
  },
  {
    roofs: ['theatre', 'pagoda', 'theatre'],
    wall: '#e8dcfa',
    tile: '#8a5fc0',
    leaf: '#a98be6',
    goods: ['lantern', 'moon', 'star'],
  },
];

/** Button for a market area, 400 x 300. Index 4 is the night market. */
export function marketAreaButton(index: number): Art {
  const { roofs: kinds, wall, tile, leaf, goods } = MARKET_AREAS[(index - 1) % MARKET_AREAS.length]!;
  const at = [
    [86, 232, 0.42],
    [318, 232, 0.42],
    [202, 246, 0.56],
  ] as const;
  const body =
    ellipse(200, 250, 196, 46, verticalGradient('#c9dca8', '#9cc48c')) +
    ellipse(200, 254, 170, 34, verticalGradient('#f9e2c8', '#e3bd9c')) +
    tree(24, 248, 0.7, leaf) +
    tree(380, 248, 0.7, leaf) +
    drawEach(at, ([x, y, scale], i) => {
      const roof = roofs[kinds[i === 2 ? 1 : i === 0 ? 0 : 2]!];
      const front = i === 2 ? fronts.gate : fronts.stalls;
      const { body: own } = houseArt({ roof, front, wall, tile, cloth: darker(tile, 0.08), goods });
      return group(own, { x: x - 180 * scale, y: y - 424 * scale, scale });
    }) +
    group(lanterns([20, 216], [780, 216], 13, '#f2605a'), { scale: 0.5 });
  return art(400, 300, applyLight(body, dusk));
}

/** Backdrop of the view in which the player selects a market area: a valley at sunset. */
export function marketValley(): Art {
  const road = 'M210 640Q560 700 520 860Q470 1010 230 1040Q160 1120 380 1330';
  return art(
    WIDTH,
    sceneHeight,
    rect(
      0,
      0,
      WIDTH,
      sceneHeight,
      0,
      verticalGradient('#5a4f9c', '#a56cb0@14', '#f0989a@26', '#ffd0a4@34', '#ffe6c8@40'),
    ) +
      circle(560, 470, 260, radialGradient('#fff0c0', '#ffd29a90@30', '#ffb88a00')) +
      hills(WIDTH, 560, 150, '#b493c0', 'market far') +
      hills(WIDTH, 610, 100, '#8a9cc0', 'market middle') +
      rect(0, 590, WIDTH, sceneHeight, 0, verticalGradient('#cfe0a8', '#a4d0a0@30', '#74b39c')) +
      drawMany(9, (i) => ellipse((i * 263) % 750, 690 + i * 74, 150, 34, i % 2 ? '#fff3c02e' : '#5f9f9030')) +
      drawMany(70, (i) =>
        blossom((i * 137) % 750, 630 + ((i * 89) % 760), 6 + (i % 3) * 2, ['#ffffff', '#ffd3da', '#ffe08a'][i % 3]!),
      ) +
      line(road, '#4a274040', 74) +
      line(road, '#f2d3b0', 62) +
      line(road, '#fbe6cc', 44) +
      drawMany(12, (i) =>
        tree(((i * 211) % 760) - 5, 650 + i * 76, 0.9, i % 2 ? '#78b896' : '#98cc98', i % 2 ? '' : '#f7a8bc'),
      ) +
      drawMany(4, (i) => streetLamp([330, 560, 360, 170][i]!, 700 + i * 170, 0.7)),
  );
}

const NIGHT_STALLS: readonly Trade[] = [
  { cloth: '#f79bb4', goods: ['candy', 'fruit', 'cake'] },
  { cloth: '#f2605a', goods: ['lantern', 'lantern', 'firework'] },
  { cloth: '#b98ae0', goods: ['perfume', 'pot', 'salt'] },
  { cloth: '#fbb437', goods: ['guild', 'chest', 'coin'] },
  { cloth: '#5fb6a4', goods: ['tea', 'pot', 'music'] },
  { cloth: '#62a6ea', goods: ['necklace', 'crown', 'ring'] },
  { cloth: '#e8739a', goods: ['silk', 'dress', 'fan'] },
  { cloth: '#f08a4a', goods: ['ship', 'chest', 'diamond'] },
];
const GUILD_STALLS = [4, 8];

/** Stall of the night market, 320 x 330. The stalls of guilds (4 and 8) have a curved roof. */
export function nightStall(index: number): Art {
  const { cloth, goods } = NIGHT_STALLS[(index - 1) % NIGHT_STALLS.length]!;
  const isLarge = GUILD_STALLS.includes(index);
  const steam = drawEach([90, 160, 226], (x, i) =>
    path(
      `M${x} 168q-14 -20 0 -38t0 -38`,
      'none',
      `${stroke('#ffffff80', 7)} stroke-linecap="round" opacity="${0.5 + i * 0.12}"`,
    ),
  );
  const roof = isLarge
    ? path(
        'M0 62Q50 50 70 6H250Q270 50 320 62Z',
        verticalGradient(lighter(cloth, 0.2), darker(cloth, 0.2)),
        stroke('#7a4a4a', 3),
      ) + rect(64, 0, 192, 12, 6, '#ffd98c')
    : shadedRect(4, 22, 312, 18, 7, '#8f5a7a');
  return art(
    320,
    330,
    applyLight(
      ellipse(160, 316, 150, 12, '#2a1a4060') +
        nightOnly(ellipse(160, 200, 180, 150, glow('#ffc07aa0', '#ff9a6a00'))) +
        rect(34, 70, 252, 190, 4, emissiveGradient('#ffe2a0', '#f0905c')) +
        shadedRect(44, 136, 232, 9, 3, wood) +
        drawEach([...goods], (name, i) => ware(name, 52 + i * 78, 84, 0.54)) +
        drawEach([38, 282], (x) => shadedLine(`M${x} 312V52`, '#a56a6a', 11)) +
        steam +
        shadedRect(18, 218, 284, 26, 8, wood) +
        shadedRect(28, 242, 264, 72, 8, lighter(cloth, 0.3)) +
        drawEach([...goods].reverse(), (name, i) => ware(name, 56 + i * 74, 168, 0.62)) +
        group(awningCloth(316, 62, 10, cloth, '#fff6e8'), { x: 2, y: 34 }) +
        roof +
        drawEach([30, 290], (x) => lantern(x, 106, 1.1)),
      dusk,
    ),
  );
}

/** Visitors of the night market, in front of its stalls. */
const NIGHT_VISITORS: readonly Stroller[] = [
  ['herald', 132, 1456],
  ['child', 202, 1474],
  ['scholar', 496, 1456],
  ['106', 570, 1472],
  ['gardener', 852, 1458],
  ['porter', 926, 1474],
  ['teahouse', 1186, 1456],
  ['captain', 1262, 1472],
];

/** Backdrop of the night market, two screens wide. Stored at two thirds of its size, to save memory. */
export function nightMarket(): Art {
  const width = 2 * WIDTH;
  const kerb = sceneTop + 330;
  const body =
    daySky(width) +
    skyline(width, kerb - 60, '#c9a9c4', 'night town') +
    drawMany(8, (i) => {
      const kind = (['hall', 'theatre', 'pagoda', 'barn'] as const)[i % 4]!;
      return house(96 + i * 188, kerb + 4, 0.72, kind, '#f6e2ea', ['#b06ac0', '#d8607a', '#6f6ac8', '#c97a5a'][i % 4]!);
    }) +
    paving(kerb, sceneHeight - kerb, width) +
    rect(0, kerb, width, 14, 0, verticalGradient('#fff0dc', '#c99b82')) +
    nightOnly(
      drawEach([170, 530, 890, 1250], (x) => ellipse(x, 830, 270, 90, glow('#ffc87ac8', '#ff9a6a50@50', '#ff9a6a00'))) +
        drawEach([350, 710, 1060, 1380], (x) =>
          ellipse(x, 1276, 290, 110, glow('#ffc87ac8', '#ff9a6a50@50', '#ff9a6a00')),
        ),
    ) +
    drawMany(4, (i) =>
      lanterns(
        [i * 390 - 40, sceneTop + 130 + (i % 2) * 60],
        [i * 390 + 380, sceneTop + 190 - (i % 2) * 60],
        6,
        ['#f2605a', '#fbb04e', '#e8739a'][i % 3]!,
      ),
    ) +
    strolling(NIGHT_VISITORS, WIDTH);
  return scaledArt(2 / 3, art(width, sceneHeight, applyLight(body, lights.night)));
}

/** Advertising picture of the night market, 660 x 880: two rows of stalls. */
export function nightMarketPoster(): Art {
  const near = [
    [5, 34, 300, 0.7],
    [7, 404, 300, 0.7],
    [6, 216, 322, 0.74],
    [1, -96, 486, 1],
    [8, 436, 486, 1],
    [2, 152, 520, 1.1],
  ] as const;
  const { body, width } = nightMarket();
  return art(
    660,
    880,
    clipEach(rect(0, 0, 660, 880, 34, '#000'), [
      group(body, { x: -330, y: -60, scale: 1500 / width / 1.35 }),
      ...near.map(([index, x, y, scale]) => group(nightStall(index).body, { x, y, scale })),
    ]),
  );
}

/** Background for a player's figure in the weekly report of the night market, 592 x 440. */
export function nightMarketCorner(): Art {
  const [width, height, kerb] = [592, 440, 250];
  const street =
    rect(0, 0, width, kerb, 0, verticalGradient('#8fb8ea', '#f4c9d2')) +
    drawEach(['theatre', 'pagoda', 'hall'] as const, (kind, i) =>
      house(110 + i * 186, kerb + 4, 0.7, kind, '#f6e2ea', ['#d8607a', '#6f6ac8', '#b06ac0'][i]!),
    ) +
    paving(kerb, height - kerb, width) +
    lanterns([-20, 30], [612, 30], 9, '#fbb04e');
  return art(
    width,
    height,
    clipEach(rect(0, 0, width, height, 24, '#000'), [
      applyLight(street, lights.night),
      group(nightStall(2).body, { x: -46, y: 140, scale: 0.74 }),
      group(nightStall(7).body, { x: 402, y: 140, scale: 0.74 }),
    ]),
  );
}
