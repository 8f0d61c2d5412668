import { type IconName, iconArt } from '../icons';
import { blossom } from '../ornaments';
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
  lit,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { houseArt } from '../town/buildings';
import { fronts } from '../town/fronts';
import { roofs } from '../town/roofs';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, tree } from './nature';
import { hedge } from './plants';

const WIDTH = 750;
/** Y of each terrace's upper edge, from the farmhouse downwards, and the lower edge of the last one. */
const TERRACES = [556, 748, 968, 1250] as const;

/** Look of a farm: colours, fence, and the dress of its scarecrow. */
interface Land {
  readonly grass: string;
  readonly leaf: string;
  readonly bloom: string;
  readonly dress: string;
  readonly fence: (x: number, y: number) => string;
  readonly isWarm?: boolean;
}

const pickets = (x: number, y: number): string =>
  path(`M${x} ${y}V${y - 46}L${x + 10} ${y - 58}L${x + 20} ${y - 46}V${y}Z`, '#fffaf0', stroke('#d9b598', 2.5)) +
  rect(x - 8, y - 36, 40, 8, 3, '#fff1dc', stroke('#d9b598', 2));
const bamboo = (x: number, y: number): string =>
  line(`M${x + 8} ${y}V${y - 58}`, '#8fb86a', 8) +
  line(`M${x - 10} ${y - 20}L${x + 26} ${y - 44}M${x - 10} ${y - 44}L${x + 26} ${y - 20}`, '#b3cf86', 5);
const stones = (x: number, y: number): string =>
  drawMany(2, (row) =>
    rect(
      x - (row ? 8 : -4),
      y - 22 - row * 20,
      34,
      20,
      8,
      verticalGradient('#f3e6dc', '#cdb7ac'),
      stroke('#b39a90', 2),
    ),
  );

const lands: readonly Land[] = [
  { grass: '#a9d58a', leaf: '#86c58a', bloom: '#f9b3c2', dress: '#e8707e', fence: pickets },
  { grass: '#e6c873', leaf: '#e9a95c', bloom: '#f2854a', dress: '#6a9bd8', fence: bamboo, isWarm: true },
  { grass: '#bfe0a8', leaf: '#74b592', bloom: '#ffffff', dress: '#a98be6', fence: stones },
];

/** Terrace with grass, flowers and a retaining wall. */
function terrace(top: number, end: number, { grass, bloom }: Land, seed: string): string {
  const roll = seededRandom(seed);
  const edge = (y: number): string => `M-10 ${y + 16}Q190 ${y - 14} 390 ${y + 6}T760 ${y}`;
  const wall = path(`${edge(end - 30)}V${end + 40}H-10Z`, verticalGradient('#f0dcc6', '#cfa98c'), stroke('#b98f74', 3));
  const joints = drawMany(22, (i) => {
    const [x, y] = [i * 36 + roll.between(-6, 6), end - 12 + (i % 2) * 18];
    return rect(x, y, 30, 14, 6, '#fff3e2a0');
  });
  const tufts = drawMany(16, () => {
    const [x, y] = [roll.between(0, WIDTH), roll.between(top + 30, end - 40)];
    return line(`M${x - 6} ${y - 9}L${x} ${y}L${x + 6} ${y - 10}`, darker(grass, 0.14), 3);
  });
  const flowers = drawMany(14, () =>
    blossom(
      roll.between(10, WIDTH - 10),
      roll.between(top + 150, end - 34),
      roll.between(6, 10),
      roll.pick(['#ffffff', bloom, '#ffe08a']),
    ),
  );
  return (
    path(`${edge(top)}V${end + 20}H-10Z`, verticalGradient(lighter(grass, 0.4), grass)) +
    tufts +
    flowers +
    wall +
    joints
  );
}

const scarecrow = (x: number, y: number, dress: string): string =>
  group(
    ellipse(0, 2, 34, 7, '#4a274038') +
      line('M0 0V-116M-52 -92H52', '#a5775a', 8) +
      path(
        'M-15 -106H15L20 -70L46 -14Q0 2 -46 -14L-20 -70Z',
        verticalGradient(lighter(dress, 0.4), dress),
        stroke(darker(dress, 0.3), 3),
      ) +
      path(
        'M-15 -104L-50 -98L-46 -80L-18 -84ZM15 -104L50 -98L46 -80L18 -84Z',
        lighter(dress, 0.2),
        stroke(darker(dress, 0.3), 3),
      ) +
      line('M-20 -68Q0 -60 20 -68', '#fff6dc', 6) +
      blossom(10, -36, 11, '#ffffff') +
      blossom(-16, -26, 8, '#ffe3a0') +
      circle(0, -126, 21, lit('#fff3d6', '#f2cf98'), stroke('#c9965f', 3)) +
      circle(-7, -128, 2.6, '#7a4a3c') +
      circle(7, -128, 2.6, '#7a4a3c') +
      line('M-6 -118Q0 -113 6 -118', '#c9605c', 2.6) +
      path(
        'M-36 -136Q0 -152 36 -136Q22 -142 17 -158Q0 -170 -17 -158Q-22 -142 -36 -136Z',
        verticalGradient('#fbdc8c', '#e3ac52'),
        stroke('#b9803a', 3),
      ),
    { x, y },
  );

/** Basket filled with a harvested product. */
const basket = (x: number, y: number, size: number, icon: IconName): string =>
  group(
    ellipse(0, 66, 88, 14, '#4a274030') +
      drawEach([-44, 0, 44], (at, i) => group(iconArt(icon).body, { x: at - 32, y: -50 - (i % 2) * 16, scale: 0.64 })) +
      path('M-82 0H82L64 66H-64Z', verticalGradient('#e9b878', '#b97f4c'), stroke('#8f5c38', 4)) +
      line('M-74 22H74M-68 44H68', '#f9dcaa', 6) +
      rect(-90, -10, 180, 18, 9, verticalGradient('#f6cf94', '#d29a60'), stroke('#8f5c38', 3)),
    { x, y, scale: size },
  );

const hen = (x: number, y: number, size: number, tint: string): string =>
  group(
    ellipse(0, 2, 30, 6, '#4a274038') +
      line('M-6 -10V0M8 -10V0', '#e89a3c', 4) +
      path(
        'M-40 -46Q-30 -34 -14 -36Q4 -38 12 -58Q20 -72 32 -62Q40 -54 34 -42Q32 -8 0 -8Q-32 -8 -40 -46Z',
        verticalGradient(lighter(tint, 0.5), tint),
        stroke(darker(tint, 0.42), 3),
      ) +
      path('M-16 -30Q0 -36 12 -26Q2 -12 -16 -30Z', darker(tint, 0.08), stroke(darker(tint, 0.3), 2)) +
      path('M16 -66Q14 -78 22 -74Q26 -82 30 -72Q38 -74 34 -62Z', '#e8534f') +
      path('M37 -54L48 -50L37 -46Z', '#f5a53c') +
      circle(28, -54, 2.8, '#5b3437'),
    { x, y, scale: size },
  );
const chick = (x: number, y: number): string =>
  ellipse(x, y, 11, 3, '#4a274030') +
  circle(x, y - 10, 10, lit('#fff6c0', '#fbd25e'), stroke('#d99a3c', 2)) +
  circle(x + 4, y - 12, 1.8, '#5b3437') +
  path(`M${x + 9} ${y - 11}L${x + 15} ${y - 9}L${x + 9} ${y - 7}Z`, '#f0903c');

/** Hens in front of the player's own farm. */
const yard = (): string =>
  hen(74, 1316, 0.9, '#f7e0c4') +
  drawEach([134, 164, 192], (x, i) => chick(x, 1314 + (i % 2) * 10)) +
  hen(664, 1326, 1, '#e0a070') +
  group(hen(0, 0, 0.82, '#fff3e6'), { x: 560, y: 1306, flip: true }) +
  basket(304, 1290, 0.46, 'fruit');

/** Full baskets in front of another player's farm. */
const harvest = (): string =>
  basket(150, 1348, 1, 'fruit') + basket(380, 1376, 1.16, 'flower') + basket(612, 1350, 1, 'leaf');

/** Farmhouse with a barn and a flowering hedge. */
const farmhouse = (bloom: string): string => {
  const [home, barn] = [
    houseArt({ roof: roofs.barn, front: fronts.hall, wall: '#fff3e0', tile: '#d8708a', cloth: '#f47a78' }),
    houseArt({ roof: roofs.hall, front: fronts.gate, wall: '#fbe3cf', tile: '#c98a5a', cloth: '#e0a03c' }),
  ];
  return (
    group(barn.body, { x: 372, y: 362, scale: 0.5 }) +
    group(home.body, { x: 168, y: 292, scale: 0.66 }) +
    hedge(186, 574, 340, '#7fc084', bloom)
  );
};

/** Background of a farm, 750 x 1624. Index 0 is the player's own farm; the others are used for other players' farms. */
export function farmland(index: number): Art {
  const land = lands[index % lands.length]!;
  const { leaf, bloom, dress, fence, isWarm } = land;
  const rows = TERRACES.slice(0, -1);
  return art(
    WIDTH,
    sceneHeight,
    daySky(WIDTH, isWarm) +
      cloud(160, sceneTop + 130, 1.1) +
      cloud(620, sceneTop + 70, 0.9) +
      hills(WIDTH, 500, 170, lighter(leaf, 0.45), `farm far ${index}`) +
      hills(WIDTH, 540, 90, lighter(leaf, 0.2), `farm near ${index}`) +
      tree(60, 566, 1.8, leaf, bloom) +
      farmhouse(bloom) +
      tree(690, 572, 1.9, leaf, bloom) +
      drawEach(
        Array.from({ length: 26 }, (_, i) => i * 30 - 10),
        (x) => fence(x, 574),
      ) +
      drawEach(rows, (top, i) => terrace(top, TERRACES[i + 1]!, land, `terrace ${index} ${i}`)) +
      drawMany(4, (i) => tree([-14, 764, -20, 770][i]!, [770, 800, 1010, 1046][i]!, 0.9, leaf, bloom)) +
      scarecrow(index % 2 ? 120 : 600, 584, dress) +
      rect(0, 1262, WIDTH, sceneHeight - 1262, 0, verticalGradient('#f6dfc0', '#e3b98e')) +
      drawMany(8, (i) => ellipse(50 + i * 96, 1300 + (i % 3) * 90, 40, 13, '#fff3dc80')) +
      (index > 0 ? harvest() : yard()) +
      petalsInAir(WIDTH, 560, 16, `farm ${index}`),
  );
}

/** Plot of soil, 216 x 104. The selected one has a golden edge. */
export function plot(isChosen: boolean): Art {
  const roll = seededRandom('clods');
  const bed = 'M12 56C12 28 52 14 108 14S204 28 204 56S164 96 108 96S12 84 12 56Z';
  /** Ridges of loose soil. */
  const ridges = drawEach([33, 56, 79], (y, i) => {
    const count = i === 1 ? 9 : 7;
    return drawMany(count, (n) => {
      const [x, high] = [108 + (n - (count - 1) / 2) * 20, roll.between(9, 11.5)];
      return ellipse(x, y + roll.between(-1.5, 1.5), 13.5, high, verticalGradient('#dba67c', '#b0764f'));
    });
  });
  const tufts = drawMany(22, (i) => {
    const turn = (i * Math.PI) / 11;
    const [x, y] = [108 + Math.cos(turn) * 97, 58 + Math.sin(turn) * 41];
    return line(`M${x - 5} ${y - 7}L${x} ${y + 2}L${x + 5} ${y - 8}`, i % 2 ? '#7fb86c' : '#98cc7e', 3);
  });
  return art(
    216,
    104,
    (isChosen ? ellipse(108, 55, 106, 47, '#ffd25e', stroke('#fff6d0', 3)) : ellipse(108, 60, 104, 42, '#4a274030')) +
      path(bed, verticalGradient('#a56b48', '#8a5639'), stroke('#7a4a38', 2.5)) +
      ridges +
      tufts,
  );
}

/** Sign with an icon over a farm plot, 64 x 72. It shows whether the plot is empty, growing or ready to harvest. */
export const plotSign = (icon: IconName, rim: string): Art =>
  art(
    64,
    72,
    path('M22 52L32 70L42 52Z', rim) +
      circle(32, 30, 28, verticalGradient('#fffdf6', '#ffeccd'), stroke(rim, 4)) +
      group(iconArt(icon).body, { x: 12, y: 10, scale: 0.4 }),
  );

/** Sign on a locked plot, 110 x 110: a key if the player can unlock it next, otherwise a lock. */
export const plotLock = (isNext: boolean): Art =>
  art(
    110,
    110,
    ellipse(55, 104, 30, 6, '#4a274038') +
      rect(49, 60, 12, 44, 4, verticalGradient('#c99670', '#9c6c50')) +
      rect(
        8,
        12,
        94,
        62,
        14,
        isNext ? verticalGradient('#ffe9a8', '#f5b64e') : verticalGradient('#f0d3b0', '#c9966c'),
        stroke('#9c6646', 4),
      ) +
      group(iconArt(isNext ? 'key' : 'lock').body, { x: 29, y: 17, scale: 0.52 }),
  );

/** Button for a farm tool, 132 x 132. Highlighted while the tool is in use. */
export const farmTool = (tool: string, isUsed: boolean): Art =>
  art(
    132,
    132,
    circle(66, 70, 58, '#4a274040') +
      circle(
        66,
        64,
        58,
        isUsed ? verticalGradient('#fff6c8', '#ffc95a') : verticalGradient('#fffdf6', '#f6dcc0'),
        stroke(isUsed ? '#e58a3c' : '#cf9f78', 5),
      ) +
      circle(66, 64, 48, 'none', stroke('#ffffffb0', 4)) +
      group(tool, { x: 29, y: 27, scale: 0.74 }),
  );
