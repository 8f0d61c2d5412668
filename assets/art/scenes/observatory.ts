import { godFlowers } from '../godFlowers';
import { iconArt } from '../icons';
import { starShape } from '../kit';
import { rays } from '../ornaments';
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
  glow,
  group,
  lighter,
  line,
  mix,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { banquetTable } from './banquet';
import { cloud, hills, sceneHeight, skyline } from './nature';

const WIDTH = 750;
const GOLD = '#f2c25c';
/** Y coordinate at which the terrace begins. */
const FLOOR = 980;

interface Palette {
  readonly sky: readonly string[];
  readonly far: string;
  readonly stone: string;
  readonly roof: string;
  readonly light: string;
}

/** Colours of the five observatory themes. */
const palettes: readonly Palette[] = [
  {
    sky: ['#33265f', '#76509c@48', '#e7a0b4@78', '#ffd9b8'],
    far: '#6a4a86',
    stone: '#caa6c8',
    roof: '#8d4f86',
    light: '#ffe7a8',
  },
  {
    sky: ['#1d4a6e', '#4b93a6@50', '#f4cf95@80', '#fff0cf'],
    far: '#3f7a8c',
    stone: '#dcc8a0',
    roof: '#c07a3c',
    light: '#fff0b4',
  },
  {
    sky: ['#2f2f78', '#6f6fd0@50', '#d4b4ee@80', '#fbe6f4'],
    far: '#5a5ab0',
    stone: '#b9b4e2',
    roof: '#6a55b4',
    light: '#f4eeff',
  },
  {
    sky: ['#1f3f86', '#5488dc@50', '#bfe0fa@80', '#f2fbff'],
    far: '#4a78c0',
    stone: '#b4cdea',
    roof: '#3f6fb8',
    light: '#fff6cc',
  },
  {
    sky: ['#5c2a58', '#c4648e@50', '#ffc4ac@80', '#fff0d8'],
    far: '#94507c',
    stone: '#efc4bc',
    roof: '#b84a6a',
    light: '#fff0c4',
  },
];
const paletteOf = (theme: number): Palette => palettes[(theme || 1) - 1] ?? palettes[0]!;

function starlight(seed: string, count: number, low: number, light: string): string {
  const { between } = seededRandom(seed);
  return drawMany(count, (i) => {
    const [x, y] = [between(0, WIDTH), between(0, low)];
    if (i % 9) return circle(x, y, between(1, 3), emissiveGradient('#fffbe6e0'));
    return (
      circle(x, y, 15, glow(withAlpha(light, 0.6), withAlpha(light, 0))) + path(starShape(x, y, between(5, 9)), light)
    );
  });
}

/** Armillary sphere on a stand. */
const armillary = (x: number, y: number, size: number): string =>
  group(
    path('M-52 176Q0 150 52 176L40 196H-40Z', verticalGradient(GOLD, darker(GOLD, 0.35))) +
      rect(-9, 96, 18, 74, 6, verticalGradient(lighter(GOLD, 0.3), darker(GOLD, 0.2))) +
      circle(0, 0, 98, 'none', stroke(darker(GOLD, 0.35), 15)) +
      circle(0, 0, 98, 'none', stroke(GOLD, 9)) +
      group(ellipse(0, 0, 98, 34, 'none', stroke(lighter(GOLD, 0.3), 8)), { turn: -24 }) +
      group(ellipse(0, 0, 98, 30, 'none', stroke(darker(GOLD, 0.15), 7)), { turn: 38 }) +
      circle(0, 0, 27, radialGradient('#fff8d8', GOLD)) +
      circle(0, 0, 60, glow('#fff3b4a0', '#fff3b400')),
    { x, y, scale: size },
  );

/** Round observatory building, with a telescope in its open dome. */
const dome = (x: number, y: number, size: number, { light, roof, stone }: Palette): string =>
  group(
    rect(-128, 0, 256, 330, 10, verticalGradient(lighter(stone, 0.25), darker(stone, 0.12))) +
      drawEach([-72, 0, 72], (at) =>
        path(
          `M${at - 22} 170V96Q${at - 22} 66 ${at} 66Q${at + 22} 66 ${at + 22} 96V170Z`,
          emissiveGradient(light, '#f7b56a'),
          stroke(roof, 6),
        ),
      ) +
      rect(-146, -14, 292, 28, 12, verticalGradient(GOLD, darker(GOLD, 0.25))) +
      path('M-136 -12Q-132 -150 0 -158Q132 -150 136 -12Z', verticalGradient(lighter(roof, 0.4), roof)) +
      path('M-18 -157L12 -158L62 -12H6Z', darker(roof, 0.5)) +
      group(
        rect(-17, -150, 34, 170, 10, verticalGradient(GOLD, darker(GOLD, 0.3))) +
          rect(-23, -160, 46, 26, 9, verticalGradient(lighter(GOLD, 0.4), GOLD)) +
          ellipse(0, -160, 20, 6, '#dff0ff'),
        { x: 28, y: -58, turn: 28 },
      ) +
      line('M-104 -40Q-98 -116 -30 -138', withAlpha('#ffffff', 0.5), 8),
    { x, y, scale: size },
  );

const balustrade = ({ stone }: Palette): string =>
  drawMany(16, (i) =>
    path(`M${i * 50 + 2} 884q14 -34 0 -62h26q-14 28 0 62Z`, verticalGradient(lighter(stone, 0.45), darker(stone, 0.1))),
  ) +
  rect(-10, 880, 770, 26, 6, verticalGradient(lighter(stone, 0.4), darker(stone, 0.15))) +
  rect(-10, 804, 770, 24, 9, verticalGradient(lighter(stone, 0.6), stone));

/** Main backdrop of the observatory: a roof terrace, with the town far below. */
export function observatoryTerrace(theme: number): Art {
  const look = paletteOf(theme);
  const { far, light, sky, stone } = look;
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, sceneHeight, 0, verticalGradient(...sky)) +
      starlight(`terrace ${theme}`, 130, 640, light) +
      circle(150, 330, 190, glow(withAlpha(light, 0.6), withAlpha(light, 0))) +
      path('M168 262A76 76 0 1 0 226 372A66 66 0 1 1 168 262Z', light) +
      cloud(640, 640, 1.1, lighter(sky[1]!.slice(0, 7), 0.5), lighter(sky[1]!.slice(0, 7), 0.35)) +
      cloud(60, 690, 0.9, lighter(sky[1]!.slice(0, 7), 0.5), lighter(sky[1]!.slice(0, 7), 0.35)) +
      hills(WIDTH, 830, 170, far, `observatory ${theme}`) +
      skyline(WIDTH, 880, darker(far, 0.15), `observatory town ${theme}`) +
      dome(600, 560, 1, look) +
      balustrade(look) +
      rect(0, 900, WIDTH, sceneHeight - 900, 0, verticalGradient(lighter(stone, 0.35), stone, darker(stone, 0.25))) +
      drawEach([90, 200, 320], (r) => ellipse(375, FLOOR + 60, r, r * 0.3, 'none', stroke(withAlpha(GOLD, 0.75), 5))) +
      drawMany(8, (i) =>
        line(
          `M375 ${FLOOR + 60}L${375 + Math.cos((i * Math.PI) / 4) * 320} ${FLOOR + 60 + Math.sin((i * Math.PI) / 4) * 96}`,
          withAlpha(GOLD, 0.5),
          3,
        ),
      ) +
      armillary(84, 780, 0.74),
  );
}

/** Backdrop of the star map and the astrology: night sky, with roofs at the bottom. */
export function observatorySky(theme: number): Art {
  const look = paletteOf(theme);
  const { far, light, sky } = look;
  const [high = '', middle = ''] = sky.map((stop) => stop.slice(0, 7));
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, sceneHeight, 0, verticalGradient(darker(high, 0.2), high, `${middle}@78`, sky[2]!.slice(0, 7))) +
      group(
        ellipse(0, 0, 640, 130, glow(withAlpha(lighter(middle, 0.35), 0.75), withAlpha(middle, 0))) +
          ellipse(40, 20, 460, 56, glow(withAlpha(light, 0.4), withAlpha(light, 0))),
        { x: 375, y: 760, turn: -52 },
      ) +
      drawEach([230, 380, 540], (r) =>
        circle(375, 800, r, 'none', `${stroke(withAlpha(light, 0.16), 3)} stroke-dasharray="3 16"`),
      ) +
      starlight(`sky ${theme}`, 240, 1300, light) +
      hills(WIDTH, 1440, 130, far, `under the sky ${theme}`) +
      skyline(WIDTH, 1520, darker(far, 0.2), `under the sky ${theme}`) +
      dome(130, 1330, 0.74, look) +
      hills(WIDTH, 1530, 70, darker(far, 0.4), `garden ${theme}`) +
      armillary(316, 1456, 0.6),
  );
}

/** Banquet table on clouds, 480 x 300. */
export const skyFeast = (): Art =>
  art(
    480,
    300,
    ellipse(240, 150, 240, 150, glow('#fff3c890', '#ffe6a000')) +
      cloud(96, 208, 1.1, '#f6ecff', '#d9c4ee') +
      cloud(388, 212, 1.1, '#f6ecff', '#d9c4ee') +
      group(banquetTable(true).body, { x: 80, y: 36 }) +
      cloud(148, 266, 1.05) +
      cloud(334, 268, 1.05) +
      cloud(240, 280, 0.9),
  );

/** Background for the observatory's reward track (the pass), 340 x 760: a night sky in a golden frame. */
export function passPanel(theme: number): Art {
  const [high = '', middle = ''] = paletteOf(theme).sky.map((stop) => stop.slice(0, 7));
  return art(
    340,
    760,
    rect(3, 3, 334, 754, 44, verticalGradient(lighter(GOLD, 0.4), GOLD, darker(GOLD, 0.2))) +
      rect(13, 13, 314, 734, 36, verticalGradient(darker(high, 0.15), high, middle)) +
      rect(22, 22, 296, 716, 30, 'none', stroke(withAlpha(GOLD, 0.4), 2)),
  );
}

const halo = (tint: string): string => circle(60, 60, 58, glow(withAlpha(tint, 0.85), withAlpha(tint, 0)));

/** Star for a stage of the star map, 120 x 120: pink for a story, golden for a clothes contest, dim if locked. */
export function mapStar(isStory: boolean, isDim: boolean): Art {
  const tint = isDim ? '#9c92c4' : isStory ? '#ff9fb8' : '#ffd667';
  return art(
    120,
    120,
    (isDim ? '' : halo(tint)) +
      path(
        starShape(60, 62, 52),
        verticalGradient(lighter(tint, 0.55), tint),
        stroke(isDim ? '#6d63a0' : '#fffbe8', 5),
      ) +
      circle(60, 62, 27, isDim ? '#c3bbe2' : '#fffaf0') +
      group(iconArt(isStory ? 'book' : 'dress').body, { x: 36, y: 38, scale: 0.48, opacity: isDim ? 0.7 : 1 }),
  );
}

/** Line between two stars of the map, 100 x 12. The view stretches it to their distance. */
export const starMapLine = (isLit: boolean): Art =>
  art(
    100,
    12,
    isLit
      ? rect(0, 0, 100, 12, 6, withAlpha('#ffe08a', 0.4)) + rect(0, 4, 100, 4, 2, '#fffbe0')
      : rect(0, 5, 100, 2.4, 1, withAlpha('#d9d2ff', 0.45)),
  );

// Symbols and colours of the astrology cards

const FACES = ['sun', 'moon', 'star', 'flower', 'coin', 'fish', 'cloud', 'leaf', 'lotus'] as const;
const TINTS = ['#f2a03c', '#8f9be8', '#f2c04a', '#ee7f9c', '#e8a23c', '#5fa9d8', '#8fb4dc', '#6fb878', '#e88ab0'];

const cardFrame = (middle: string): string =>
  rect(4, 4, 192, 292, 24, verticalGradient(lighter(GOLD, 0.4), darker(GOLD, 0.1))) +
  rect(13, 13, 174, 274, 18, middle);

const symbol = (face: (typeof FACES)[number], tint: string): string =>
  face === 'lotus'
    ? godFlowers.lotus.bloom(0, 0, 46, tint, '#fff3c8')
    : group(iconArt(face).body, { x: -46, y: -46, scale: 0.92 });

/** Card with one of nine symbols, 200 x 300. `face` 0 draws the back. */
export function astrologyCard(face: number): Art {
  if (face === 0) {
    const back =
      cardFrame(verticalGradient('#3a2c74', '#7a58bc')) +
      rect(22, 22, 156, 256, 12, 'none', stroke(withAlpha(GOLD, 0.7), 2)) +
      rays(16, 5, 62, '#ffffff1c', { x: 100, y: 150 }) +
      circle(100, 150, 74, glow('#ffe9a880', '#ffe9a800')) +
      drawEach([64, 44], (r) => circle(100, 150, r, 'none', stroke(GOLD, 2.4))) +
      drawMany(12, (i) => {
        const turn = (i * Math.PI) / 6;
        return path(starShape(100 + Math.cos(turn) * 64, 150 + Math.sin(turn) * 64, i % 3 ? 4 : 8), '#ffe9a8');
      }) +
      path('M108 118A34 34 0 1 0 132 164A28 28 0 1 1 108 118Z', '#ffe9a8') +
      path(starShape(118, 142, 13), GOLD) +
      drawEach(
        [
          [40, 44],
          [160, 44],
          [40, 256],
          [160, 256],
        ],
        ([x = 0, y = 0]) => path(starShape(x, y, 10), withAlpha(GOLD, 0.9)),
      );
    return art(200, 300, back);
  }
  const at = (face - 1) % FACES.length;
  const tint = TINTS[at]!;
  const arch = 'M24 276V96Q24 26 100 26Q176 26 176 96V276Z';
  const roll = seededRandom(`star card ${face}`);
  const night =
    path(arch, verticalGradient('#3a2c74', '#7a58bc@42', `${mix(tint, '#f29abf', 0.5)}@74`, lighter(tint, 0.5))) +
    rays(20, 9, 190, '#ffffff16', { x: 100, y: 140 }) +
    drawMany(34, () => circle(roll.between(24, 176), roll.between(30, 230), roll.between(0.8, 2), '#fffbe0c0')) +
    circle(100, 140, 84, glow(withAlpha(lighter(tint, 0.5), 0.9), withAlpha(tint, 0))) +
    circle(100, 140, 60, 'none', stroke(withAlpha(GOLD, 0.9), 2)) +
    drawMany(8, (i) => {
      const turn = (i * Math.PI) / 4;
      return path(starShape(100 + Math.cos(turn) * 60, 140 + Math.sin(turn) * 60, i % 2 ? 4 : 7), '#ffe9a8');
    }) +
    drawEach(
      [
        [46, 258, '#fffaf2'],
        [152, 264, '#fffaf2'],
        [98, 276, lighter(tint, 0.6)],
      ] as const,
      ([x, y, light]) => cloud(x, y, 0.62, light, light),
    );
  return art(
    200,
    300,
    cardFrame(verticalGradient('#fffaf0', lighter(tint, 0.72))) +
      drawEach([32, 168], (x) => path(starShape(x, 34, 10), GOLD)) +
      clip(path(arch, '#000'), night) +
      path(arch, 'none', stroke(GOLD, 4)) +
      group(symbol(FACES[at]!, tint), { x: 100, y: 140 }),
  );
}

/** Icon for the daily astrology effect, 120 x 120: a star with an arrow, up for a bonus, down for a penalty. */
export const astrologyEffectIcon = (isGood: boolean): Art => {
  const tint = isGood ? '#ffc94f' : '#9aa4d8';
  const arrow = 'M0 -20L19 3H9V22H-9V3H-19Z';
  return art(
    120,
    120,
    halo(tint) +
      group(rays(16, 4, 58, withAlpha(lighter(tint, 0.6), 0.5)), { x: 60, y: 60 }) +
      path(starShape(60, 63, 54), verticalGradient(lighter(tint, 0.6), tint), stroke(darker(tint, 0.4), 4)) +
      path(starShape(60, 63, 44), 'none', stroke(lighter(tint, 0.75), 2.5)) +
      group(path(arrow, verticalGradient('#ffffff', '#fff3d8'), stroke(darker(tint, 0.45), 3.5)), {
        x: 60,
        y: 62,
        turn: isGood ? 0 : 180,
      }) +
      drawEach(
        [
          [18, 34, 9],
          [104, 30, 7],
          [100, 98, 8],
          [22, 96, 6],
        ] as const,
        ([x, y, size]) => path(starShape(x, y, size), '#fffbe0', stroke(darker(tint, 0.2), 1.2)),
      ),
  );
};

/** Marker of a level on the observatory's reward track (the pass), 30 x 30. Golden once the level is reached. */
export const passLevelDot = (isReached: boolean): Art =>
  art(
    30,
    30,
    circle(15, 15, 14, isReached ? '#fff6cf' : '#6d63a0') +
      path(starShape(15, 15.5, 10), isReached ? '#f2a93c' : '#a79fd0'),
  );

/** Plate behind a reward on the observatory's reward track (the pass), 118 x 96. Golden for the paid pass. */
export const passRewardPlate = (isPaid: boolean): Art =>
  art(
    118,
    96,
    rect(
      2,
      2,
      114,
      92,
      20,
      isPaid ? verticalGradient('#fff0b8', '#f2b64a') : verticalGradient('#fffaf2', '#e6d8f4'),
      stroke(isPaid ? '#c9822c' : '#a58fcc', 3),
    ),
  );
