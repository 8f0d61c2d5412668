import { iconArt } from './icons';
import { wares } from './inside/wares';
import { word } from './lettering';
import { blossom } from './ornaments';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, tree } from './scenes/nature';
import { hedge, pine } from './scenes/plants';
import { paving } from './scenes/street';
import { rimStroke, shopShadow } from './shops/parts';
import { shadedPath, shadedRect } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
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
} from './svg';
import { fronts, pottedBushes } from './town/fronts';
import { type Roof, roofs } from './town/roofs';
import { walker } from './walkers';

interface Workshop {
  readonly roof: Roof;
  readonly wall: string;
  readonly tile: string;
  readonly cloth: string;
  /** Draws the workshop's equipment in the gate, such as a kiln. About 130 wide and high, standing on y = 0. */
  readonly works: () => string;
}

const brickKiln = (): string =>
  shadedPath('M-62 0V-70Q-62 -118 0 -118Q62 -118 62 -70V0Z', '#d98a68') +
  line('M-60 -66H-36M36 -66H60M-56 -88H-32M32 -88H56M-61 -40H-38M38 -40H61', '#a8543c', 3) +
  path(
    'M-34 0V-54Q-34 -84 0 -84Q34 -84 34 -54V0Z',
    emissiveGradient('#ffb050', '#ffe08a', '#ff8a4a'),
    stroke('#8a4030', 4),
  ) +
  path('M-22 0Q-26 -34 -8 -56Q-4 -36 4 -44Q12 -52 10 -64Q30 -34 22 0Z', emissiveGradient('#fff3b0', '#ff9a4a')) +
  drawEach(
    [
      [-52, 0],
      [-8, 0],
      [36, 0],
      [-30, -20],
      [14, -20],
    ],
    ([x = 0, y = 0]) => shadedRect(x - 20, y - 20, 42, 20, 4, '#7fa4c8'),
  );

const lotusLamps = (): string =>
  group(wares.lotusLamp(), { y: -54, scale: 1.04 }) +
  group(wares.lotusLamp(), { x: -44, y: -26, scale: 0.72 }) +
  group(wares.lotusLamp(), { x: 44, y: -26, scale: 0.72 }) +
  shadedRect(-72, -28, 144, 13, 4, '#f2bd8c') +
  drawEach([-62, 48], (x) => shadedRect(x, -16, 14, 16, 3, '#c98a5a'));

const workshops: Readonly<Record<string, Workshop>> = {
  kiln: { roof: roofs.barn, wall: '#f6d9b8', tile: '#d9755a', cloth: '#b9604a', works: brickKiln },
  incense: {
    roof: roofs.dome,
    wall: '#e2efd2',
    tile: '#6fb088',
    cloth: '#4f9270',
    works: () => group(wares.censer('#4fa89a'), { scale: 1.25 }),
  },
  lamp: { roof: roofs.hall, wall: '#fde0e6', tile: '#e887a4', cloth: '#b95a86', works: lotusLamps },
};

const chimney = (x: number): string =>
  rect(x, 44, 40, 150, 5, verticalGradient('#f2a184', '#c4685a'), rimStroke('#c4685a')) +
  rect(x - 6, 36, 52, 18, 5, verticalGradient('#ffe3c8', '#dba57c'), rimStroke('#c98a5a')) +
  drawEach(
    [
      [20, 18, 16],
      [33, 5, 12],
      [15, 2, 9],
    ],
    ([dx = 0, y = 0, r = 0]) => circle(x + dx, y + 14, r, '#ffffffd0'),
  );

/** Glow behind the selected workshop, 280 x 280. */
export const workshopGlow = (): Art =>
  art(280, 280, circle(140, 140, 138, radialGradient('#fff3a8', '#ffe79a@55', '#ffe08a00')));

/** A workshop building, 360 x 440. */
export function workshop(name: string): Art {
  const { roof, wall, tile, cloth, works } = workshops[name] ?? workshops.kiln!;
  return art(
    360,
    440,
    shopShadow +
      chimney(250) +
      fronts.gate(wall, cloth, []) +
      group(works(), { x: 180, y: 414 }) +
      roof(tile) +
      pottedBushes(lighter(cloth, 0.5)),
  );
}

/** Foreman whose thought bubble shows the workshop's state: 1 idle, 2 producing, 3 goods are ready. */
export function foreman(state: number): Art {
  const icon = (['tea', 'hammer', 'gift'] as const)[state - 1] ?? 'tea';
  const edge = stroke('#dfae8e', 2);
  const thought = circle(66, 64, 3.4, '#fffaf2', edge) + circle(92, 36, 26, '#fffaf2', edge);
  return scaledArt(
    2,
    art(120, 112, walker('foreman').body + thought + group(iconArt(icon).body, { x: 71, y: 15, scale: 0.42 })),
  );
}

/** Background for the player who is the target of a raid, 592 x 222. Text and colour show the difficulty. */
export function raidBackdrop(text: string, tint: string): Art {
  const letters = word(text, darker(tint, 0.35));
  return art(
    592,
    222,
    rect(2, 6, 588, 214, 30, darker(tint, 0.3)) +
      rect(2, 2, 588, 212, 30, verticalGradient(lighter(tint, 0.25), tint)) +
      circle(90, 96, 170, radialGradient('#ffffff60', '#ffffff00')) +
      group(letters.body, { x: 505 - letters.width * 0.25, y: 12, scale: 0.5 }),
  );
}

const crates = (x: number, y: number): string =>
  drawEach(
    [
      [0, 0],
      [62, 0],
      [30, -52],
    ],
    ([dx = 0, dy = 0]) =>
      rect(x + dx, y + dy - 52, 58, 52, 5, verticalGradient('#ffdcae', '#d99a62'), rimStroke('#c98a5a')) +
      line(`M${x + dx + 4} ${y + dy - 48}l50 44M${x + dx + 54} ${y + dy - 48}l-50 44`, '#c98a5a', 4),
  );

/** Yard of the workshops. Other players, who can be raided, walk on the road at the bottom. */
export function factoryYard(): Art {
  const width = 750;
  const roll = seededRandom('factory yard');
  const yard = `M0 560Q375 536 750 556V${sceneHeight}H0Z`;
  const road = `M0 1090Q375 1070 750 1086V${sceneHeight}H0Z`;
  return art(
    width,
    sceneHeight,
    daySky(width, true) +
      cloud(150, sceneTop + 120, 1.1) +
      cloud(600, sceneTop + 80, 0.9) +
      hills(width, 480, 200, '#b9dccb', 'yard far') +
      hills(width, 560, 110, '#9fd3a4', 'yard near') +
      drawEach([20, 250, 500, 735], (x, i) => tree(x, 590, 1.3 + (i % 2) * 0.2, '#86c58a', '#f9b3c2')) +
      path(yard, verticalGradient('#c3e4ae', '#9fd398')) +
      drawMany(22, () =>
        ellipse(roll.between(0, width), roll.between(640, 1060), roll.between(40, 90), 11, '#ffffff2a'),
      ) +
      drawMany(70, () =>
        blossom(
          roll.between(0, width),
          roll.between(600, 1060),
          roll.between(6, 10),
          roll.pick(['#ffffff', '#ffd3da', '#ffe08a']),
        ),
      ) +
      clip(path(road, '#000'), paving(1068, sceneHeight - 1068, width)) +
      drawEach([0, 170, 340, 510, 680], (x) => hedge(x - 10, 1096, 120, '#7fc084', roll.pick(['#f9a5b6', '#ffd98c']))) +
      pine(60, 1120, 1.1, '#7fc084') +
      crates(590, 1140) +
      petalsInAir(width, sceneHeight, 26, 'yard'),
  );
}
