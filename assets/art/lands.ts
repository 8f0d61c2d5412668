import { camel, camelLooks } from './camels';
import type { Region } from './cast';
import { blossom } from './ornaments';
import { cloud, hills, sceneHeight, skyline, tree } from './scenes/nature';
import { lotus, palm, pine, willow } from './scenes/plants';
import { snowyPeak } from './scenes/silkRoad';
import { boat, paving } from './scenes/street';
import { floor, lantern } from './shops/parts';
import {
  type Art,
  art,
  clip,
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
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';
import { type House, houseArt } from './town/buildings';
import { fronts } from './town/fronts';
import { roofs } from './town/roofs';

const WIDTH = 750;
/** `BEYOND` widens the ground at both sides, since `fourLands` scales it down. The ground ends at y = `DEPTH`. */
const [BEYOND, DEPTH] = [100, 860];
const WHOLE = WIDTH + 2 * BEYOND;

const across = (y: number, height: number, fill: string, edge = ''): string =>
  rect(-BEYOND, y, WHOLE, height, 0, fill, edge);
const wide = (drawing: string): string => group(drawing, { x: -BEYOND });

const houseAt = (house: House, x: number, y: number, scale: number): string =>
  group(houseArt(house).body, { x: x - 180 * scale, y: y - floor * scale, scale });

function ripples(y: number, height: number, seed: string): string {
  const roll = seededRandom(seed);
  return drawMany(Math.round(height / 9), () =>
    line(`M${roll.between(0, WIDTH)} ${roll.between(y, y + height)}h${roll.between(24, 80)}`, '#ffffff80', 3),
  );
}

/** Meadow of flowering tufts of grass, which are larger the closer they are to the viewer. */
function meadow(y: number, blooms: readonly [string, ...string[]], leaf: string): string {
  const roll = seededRandom(blooms.join());
  return drawMany(34, (i) => {
    const way = (i + 1) / 34;
    return group(line('M-9 0Q-8 -9 -13 -15M0 0V-20M9 0Q8 -9 13 -15', leaf, 4) + blossom(0, -22, 8, roll.pick(blooms)), {
      x: roll.between(0, WIDTH),
      y: y + way * (DEPTH - y - 60),
      scale: 0.6 + way * 0.9,
    });
  });
}

/** White houses with dark roofs along a canal. */
function waterTown(): string {
  const house = { roof: roofs.pagoda, front: fronts.hall, wall: '#fffaf2', tile: '#6f86a8', cloth: '#8a6a5c' };
  const inn = {
    ...house,
    roof: roofs.hall,
    front: fronts.shop,
    cloth: '#4f9f96',
    goods: ['tea', 'fan', 'silk'],
  } as const;
  return (
    wide(skyline(WHOLE, -110, '#dfe9ee', 'water town')) +
    across(-124, DEPTH, verticalGradient('#7cc9d8', '#a9e0de@30', '#cdeee4')) +
    ripples(-100, 420, 'canal') +
    path(
      'M236 -66Q375 -214 514 -66H470Q375 -150 280 -66Z',
      verticalGradient('#fff3e2', '#d9bba0'),
      stroke('#a98a78', 3),
    ) +
    line('M244 -84Q375 -228 506 -84', '#a98a78', 4) +
    rect(-BEYOND, -14, 352, 46, 8, verticalGradient('#f4e2cc', '#cfa98c'), stroke('#a98a78', 2.5)) +
    rect(506, -14, 352, 46, 8, verticalGradient('#f4e2cc', '#cfa98c'), stroke('#a98a78', 2.5)) +
    houseAt(inn, 52, 0, 0.66) +
    houseAt(house, 186, 4, 0.52) +
    houseAt(house, 680, 0, 0.7) +
    houseAt(inn, 556, 4, 0.48) +
    willow(22, 30, 0.8, '#8fcf9c') +
    group(boat().body, { x: 420, y: 30, scale: 0.7 }) +
    lotus(110, 120, 0.9, '#f9a5b6') +
    lotus(230, 170, 1.1, '') +
    lotus(650, 150, 1.1, '#ffc3d0') +
    lotus(40, 220, 1.2, '#ffc3d0') +
    across(286, 20, verticalGradient('#fff3e2', '#cfa98c')) +
    wide(paving(306, DEPTH - 306, WHOLE))
  );
}

/** City wall with a gate, a hall and lanterns. */
function oldCapital(): string {
  const gate = { roof: roofs.tower, front: fronts.gate, wall: '#fbe0b8', tile: '#d9704e', cloth: '#b9474c' };
  const hall = {
    roof: roofs.pagoda,
    front: fronts.hall,
    wall: '#fde6c8',
    tile: '#e58a4e',
    cloth: '#b9474c',
    sign: [232, 'lantern'],
  } as const;
  const bricks = drawMany(15, (i) => `M${-BEYOND} ${-170 + i * 12}H${WIDTH + BEYOND}`);
  const teeth = Array.from({ length: 20 }, (_, i) =>
    rect(i * 50 - 112, -196, 30, 28, 3, verticalGradient('#e6b892', '#d09a78'), stroke('#a5705a', 2.5)),
  );
  return (
    wide(hills(WHOLE, -150, 170, '#f3c99c', 'central')) +
    teeth.join('') +
    across(-176, 190, verticalGradient('#e9bd98', '#cf9a7a'), stroke('#a5705a', 3)) +
    line(bricks, '#a5705a40', 2) +
    wide(paving(0, DEPTH, WHOLE)) +
    houseAt(gate, 610, 6, 0.86) +
    houseAt(hall, 110, 8, 0.74) +
    line('M190 -210Q340 -130 480 -214', '#a5604a', 3) +
    drawEach([232, 290, 350, 408], (x, i) => lantern(x, -172 + [0, 16, 18, 4][i]!, 1.1)) +
    tree(268, 16, 0.9, '#e9a35c') +
    tree(730, 30, 1, '#f0b45c', '#ffe6b0')
  );
}

/** House whose upper floor rests on arches above the pavement. */
function arcade(x: number, height: number, tint: string): string {
  const edge = stroke(darker(tint, 0.36), 2.5);
  const window = (wx: number, wy: number): string =>
    path(`M${wx} ${wy + 52}V${wy + 16}Q${wx + 15} ${wy - 6} ${wx + 30} ${wy + 16}V${wy + 52}Z`, '#fff3c4', edge) +
    line(`M${wx + 15} ${wy + 4}V${wy + 52}M${wx} ${wy + 28}H${wx + 30}`, darker(tint, 0.3), 2.5);
  const storeys = Math.round((height - 120) / 76);
  return group(
    path(`M-4 ${-height}Q60 ${-height - 52} 124 ${-height}Z`, verticalGradient(lighter(tint, 0.5), tint), edge) +
      rect(0, -height, 120, height - 92, 0, verticalGradient(lighter(tint, 0.45), tint), edge) +
      drawMany(storeys, (i) => window(18, -height + 18 + i * 76) + window(72, -height + 18 + i * 76)) +
      path('M0 0V-96H120V0H106V-40Q60 -96 14 -40V0Z', verticalGradient('#fffaf0', '#ecd2b4'), edge) +
      path('M14 0V-40Q60 -96 106 -40V0Z', '#8a5a5c') +
      rect(34, -40, 52, 40, 4, '#ffdf9a') +
      rect(-5, -102, 130, 12, 4, verticalGradient('#fffaf0', '#e3c09a'), edge),
    { x },
  );
}

/** Arcades and palms by the sea. */
function southernPort(): string {
  return (
    wide(hills(WHOLE, -120, 130, '#a9d9b8', 'south')) +
    across(-136, 200, verticalGradient('#5fbfd8', '#a4e2dc')) +
    ripples(-126, 110, 'bay') +
    group(boat().body, { x: 300, y: -176, scale: 0.52 }) +
    across(-8, DEPTH, verticalGradient('#fff0cc', '#f6dca8@30', '#d6e8a8@70', '#b9dc98')) +
    arcade(-34, 250, '#f7a58c') +
    arcade(88, 214, '#8fd0b4') +
    arcade(516, 220, '#f9c66c') +
    arcade(638, 262, '#ec8fa4') +
    palm(236, 24, 1.15) +
    palm(486, 30, 1) +
    palm(20, 60, 1.3) +
    palm(736, 66, 1.36) +
    meadow(90, ['#f2605a', '#fffaf0', '#fbb437'], '#9cc97c')
  );
}

const yurt = (x: number, y: number, size: number, tint: string): string =>
  group(
    ellipse(0, 2, 112, 14, '#4a274030') +
      path('M-96 0V-62H96V0Q0 14 -96 0Z', verticalGradient('#fffaf2', '#e9dccc'), stroke('#a58a7c', 3)) +
      path(
        'M-106 -58Q-70 -128 0 -134Q70 -128 106 -58Q0 -42 -106 -58Z',
        verticalGradient('#ffffff', '#e6ddd6'),
        stroke('#a58a7c', 3),
      ) +
      path('M-98 -52Q0 -36 98 -52V-36Q0 -20 -98 -36Z', tint) +
      path('M-40 -112Q0 -102 40 -112L26 -128Q0 -136 -26 -128Z', tint) +
      rect(-22, -42, 44, 48, 5, verticalGradient(lighter(tint, 0.2), darker(tint, 0.2)), stroke('#fff3d0', 4)),
    { x, y, scale: size },
  );

/** Yurts and camels on grassland, below snowy mountains. */
function northernSteppe(): string {
  const flags = ['#f2605a', '#fbb437', '#5cc48c', '#62b6ea', '#fffaf0'];
  return (
    snowyPeak(90, -60, 1.9) +
    snowyPeak(640, -60, 2.1) +
    snowyPeak(260, -50, 1.3) +
    snowyPeak(450, -50, 1.44) +
    path(`M-100 -60Q140 -130 380 -76T850 -92V${DEPTH}H-100Z`, verticalGradient('#e3edc8', '#b9d9a0@30', '#a4cf98')) +
    path(`M-100 20Q190 -40 480 10T850 0V${DEPTH}H-100Z`, verticalGradient('#d3e6b0', '#a9d496')) +
    pine(30, -36, 0.9, '#7fa9a0') +
    pine(724, -40, 1, '#7fa9a0') +
    pine(664, -54, 0.7, '#8fb8ac') +
    yurt(170, 16, 0.98, '#d9605c') +
    yurt(640, 26, 0.84, '#4f86c4') +
    line('M216 -120Q380 -40 560 -96', '#a58a7c', 2.5) +
    drawMany(13, (i) => {
      const way = (i + 0.5) / 13;
      const x = 216 + way * 344;
      const y = -120 + 160 * way * (1 - way) + 24 * way * way;
      return path(`M${x - 9} ${y}H${x + 9}L${x} ${y + 20}Z`, flags[i % flags.length]!);
    }) +
    meadow(110, ['#ffffff', '#b79df0', '#f9a5b6'], '#7fb878') +
    group(camel(camelLooks[0]), { x: 300, y: 74, scale: 1.2 }) +
    group(camel(camelLooks[1]), { x: 80, y: 120, scale: 1.4 })
  );
}

const lands: Readonly<Record<Region, { readonly sky: readonly string[]; readonly view: () => string }>> = {
  江南: { sky: ['#86c8ea', '#d3eef4@60', '#fff3e6'], view: waterTown },
  中原: { sky: ['#9cc0ec', '#ffdcc0@60', '#fff0d8'], view: oldCapital },
  岭南: { sky: ['#74c8ee', '#c4ecf4@60', '#fff6e0'], view: southernPort },
  塞北: { sky: ['#8098de', '#c3d0f6@50', '#f6ecf6'], view: northernSteppe },
};

/** Y of the ground. High enough that a panel at the bottom of the view doesn't cover the houses. */
const GROUND = 800;

/**
 * Landscape of a region as a view's background, 750 x 1624. Its middle is free of houses, to leave room for people.
 * `country` is the region's number, from 1 in the order of `lands`.
 */
export function land(country: number): Art {
  const { sky, view } = Object.values(lands)[country - 1] ?? lands.江南;
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, GROUND + 40, 0, verticalGradient(...sky)) +
      cloud(130, 330, 1.1) +
      cloud(640, 420, 0.9) +
      cloud(420, 250, 0.7) +
      group(view(), { y: GROUND }),
  );
}

/** Vertical layout of `fourLands`, from north to south. */
const BANDS: readonly (readonly [region: Region, top: number, ground: number, scale: number])[] = [
  ['塞北', 0, 500, 1],
  ['中原', 590, 800, 0.8],
  ['江南', 880, 1090, 0.8],
  ['岭南', 1170, 1390, 0.9],
];

const shore = (top: number): string => `M0 ${top}Q120 ${top - 46} 260 ${top - 8}T500 ${top - 14}T750 ${top - 20}`;

/** Map of all four regions, one above the other. */
export const fourLands = (): Art =>
  art(
    WIDTH,
    sceneHeight,
    drawEach(BANDS, ([region, top, ground, scale], i) => {
      const { sky, view } = lands[region];
      const drawn =
        rect(0, top - 40, WIDTH, ground - top + 80, 0, verticalGradient(...sky)) +
        group(view(), { x: (WIDTH * (1 - scale)) / 2, y: ground, scale });
      return i === 0
        ? drawn
        : clip(path(`${shore(top)}V${sceneHeight}H0Z`, '#000'), drawn) + line(shore(top), '#fffaee', 10);
    }) + rect(0, 0, WIDTH, 420, 0, verticalGradient(withAlpha('#5a3a8a', 0.2), withAlpha('#5a3a8a', 0))),
  );
