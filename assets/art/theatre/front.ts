import { applyLight, lights, nearLamp } from '../light';
import { lanterns } from '../scenes/festive';
import { daySky, PETAL_SHAPE, ripples, sceneHeight, skyline, tree } from '../scenes/nature';
import { lotus } from '../scenes/plants';
import { lantern, pane } from '../shops/parts';
import {
  type Art,
  art,
  circle,
  clip,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  line,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { smallPerson } from '../walkers';
import { curtains, pelmet, pillar, playhouse, theatreRoof } from './playhouse';

const WIDTH = 750;
/** Vertical positions (y) of the upper edges of the quay and the canal. */
const QUAY = 884;
const WATER = 948;

/** Positions of the smaller buildings around the theatre: costume shop, book tower, and stage on the water. */
const places = { shop: [132, 1180], tower: [618, 1180], stage: [375, 1400] } as const;

/** Guests on the quay: person, x, and distance below `QUAY`. */
const guests = [
  ['friend', 214, 34],
  ['102', 250, 38],
  ['child', 512, 36],
  ['teahouse', 546, 32],
  ['106', 604, 40],
] as const;

const costumeShop = (): string =>
  rect(-96, -128, 192, 128, 2, verticalGradient('#f3b8a0', '#f8d2b0'), stroke('#8c4a50', 2)) +
  rect(-70, -104, 88, 96, 4, emissiveGradient('#fff4c4', '#ffc878'), stroke('#a8505a', 5)) +
  drawEach([-48, -4], (x, i) =>
    group(
      path('M-9 -52Q0 -46 9 -52L13 -36L8 -28Q22 -8 22 0H-22Q-22 -8 -8 -28L-13 -36Z', i ? '#8d62c9' : '#e2596b') +
        circle(0, -60, 6, '#e9c9a8'),
      { x, y: -16, scale: 0.95 },
    ),
  ) +
  pane(36, -100, 44, 92, '#a8505a', true) +
  drawEach([-92, 92], (x) => pillar(x, 136, 18)) +
  theatreRoof(-134, 128, '#c9587f') +
  drawEach([-104, 104], (x) => lantern(x, -116, 1.15));

/** Tower with old scripts. Only one window at the top is lit. */
const bookTower = (): string =>
  drawEach([0, 1, 2] as const, (storey) => {
    const half = 88 - storey * 20;
    const y = -storey * 108;
    return (
      rect(-half, y - 84, half * 2, 84, 2, verticalGradient('#a58fc0', '#c8b0cc'), stroke('#5d4468', 2)) +
      drawEach([-1, 0, 1], (at) =>
        storey === 2 && at === 0
          ? pane(-13, y - 66, 26, 46, '#7d5c90')
          : rect(at * half * 0.6 - 13, y - 66, 26, 50, 3, '#6f5a94', stroke('#8a72a8', 4)),
      ) +
      theatreRoof(y - 84, half + 34, '#7564ac')
    );
  }) +
  path('M-5 -366L0 -392L5 -366Z', '#ffd98c') +
  rect(-22, -70, 44, 70, 3, '#5f4a80', stroke('#8a72a8', 4)) +
  line('M0 -70V0', '#8a72a8', 3);

/** Open stage on piles over the water. */
const waterStage = (): string =>
  ellipse(0, 18, 176, 24, '#1c2050a0') +
  rect(-84, -142, 168, 142, 0, emissiveGradient('#fff6c8', '#ffd07a', '#f3925e')) +
  curtains(94, 142, 0.66, '#8d62c9') +
  group(pelmet(94, 22, '#7a4fb8'), { y: -140 }) +
  drawEach([-110, 110], (x) => pillar(x, 150, 18)) +
  theatreRoof(-150, 156, '#3f9a8c') +
  drawEach([-126, 126], (x) => lantern(x, -132, 1.2)) +
  rect(-150, -4, 300, 16, 5, verticalGradient('#fff0dc', '#c99b8c'), stroke('#8c5a60', 2)) +
  drawEach([-130, -65, 0, 65, 130], (x) => rect(x - 6, 12, 12, 22, 2, '#8c5a60')) +
  ellipse(0, 2, 120, 16, glow('#fff3c8d0', '#ffd08a00'));

/** Pier from the edge of the picture into the water. */
const pier = (x: number, y: number, half: number): string =>
  rect(x - half, y - 10, half * 2, 40, 6, verticalGradient('#f2d6c4', '#b98a92'), stroke('#7d5a72', 2)) +
  line(
    `M${x - half} ${y + 8}H${x + half}M${x - half * 0.5} ${y + 8}v20M${x} ${y - 8}v16M${x + half * 0.5} ${y + 8}v20`,
    '#8c647c80',
    2,
  ) +
  rect(x - half + 6, y + 30, half * 2 - 12, 14, 0, verticalGradient('#1c205080', '#1c205000'));

/** Floating paper flower with a candle in it. */
const driftingLight = (x: number, y: number, size: number): string =>
  group(
    ellipse(0, 6, 60, 24, glow('#ffc46a90', '#ffb05a00')) +
      ellipse(0, 8, 24, 6, '#1c205080') +
      drawEach([-40, 40, -18, 18, 0], (turn) =>
        group(path('M0 4Q-10 -8 0 -24Q10 -8 0 4Z', emissiveGradient('#ffd3da', '#f78aa0')), { turn }),
      ) +
      circle(0, -6, 5, emissiveGradient('#fff6c8')),
    { x, y, scale: size },
  );

/** Reflection of a building in the water: upside down and flattened. */
const mirrored = (body: string, x: number, y: number): string =>
  `<g transform="translate(${x} ${y}) scale(0.9 -0.6)">${body}</g>`;

function canal(house: string): string {
  const roll = seededRandom('theatre canal');
  const surface = rect(0, WATER, WIDTH, sceneHeight - WATER, 0, '#000');
  const light = (count: number): string =>
    ripples(roll, count, { left: -20, right: WIDTH, top: WATER + 20, bottom: sceneHeight, length: [24, 90] });
  // Reflection of each lamp, broken into short strokes.
  const trails = drawEach([70, 168, 262, 375, 488, 582, 680], (x, i) =>
    drawMany(15, (at) =>
      ellipse(
        x + roll.between(-7, 7),
        WATER + 20 + at * (17 + (i % 3) * 4) + roll.between(-3, 3),
        roll.between(8, 24) + at,
        3,
        i % 2 ? '#ffc07a70' : '#ff9a8a60',
      ),
    ),
  );
  return (
    rect(0, WATER, WIDTH, sceneHeight - WATER, 0, verticalGradient('#54407e', '#3f4a90@34', '#34407e@70', '#2c3468')) +
    clip(surface, mirrored(house, 375, WATER + 14)) +
    rect(
      0,
      WATER,
      WIDTH,
      sceneHeight - WATER,
      0,
      verticalGradient('#4a3c80a8', '#3c4488d8@38', '#34407ef0@60', '#2c3468'),
    ) +
    trails +
    line(light(60), '#b9a4e850', 3) +
    line(light(34), '#ffd08a80', 3.4)
  );
}

/** Backdrop of the theatre: the building by the canal, in the evening before a play. */
export function theatreFront(): Art {
  const roll = seededRandom('theatre front');
  const house = applyLight(playhouse('星光'), lights.candles);
  const lamplit = (body: string, [x, y]: readonly [number, number]): string =>
    group(applyLight(body, lights.candles), { x, y });
  return art(
    WIDTH,
    sceneHeight,
    applyLight(
      daySky(WIDTH) +
        skyline(WIDTH, QUAY - 60, '#e9c9d4', 'theatre town') +
        drawEach([28, 96, 654, 722], (x, i) =>
          tree(x, QUAY, 2 + (i % 2) * 0.3, '#7fc58c', i % 2 ? '#f9b3c2' : '#ffd9c8'),
        ),
      lights.night,
    ) +
      ellipse(375, 640, 420, 330, glow('#ffb86a70', '#ff9a7a00')) +
      canal(house) +
      applyLight(
        rect(0, QUAY, WIDTH, WATER - QUAY, 0, verticalGradient('#f6d8c0', '#d9a58c')) +
          line(`M0 ${QUAY + 22}H${WIDTH}M0 ${QUAY + 42}H${WIDTH}`, '#a5705a60', 2) +
          rect(0, WATER - 18, WIDTH, 22, 0, verticalGradient('#fff0dc', '#b98a7c')),
        lights.evening,
      ) +
      rect(0, WATER + 4, WIDTH, 20, 0, verticalGradient('#1c205090', '#1c205000')) +
      group(house, { x: 375, y: QUAY, scale: 0.9 }) +
      applyLight(
        drawEach([6, 744], (x, i) => tree(x, QUAY + 40, 2.1, '#e58aa4', i ? '#ffd3da' : '#f9b3c2')) +
          nearLamp(drawEach(guests, ([who, x, y]) => group(smallPerson(who), { x, y: QUAY + y, scale: 0.62 }))),
        lights.evening,
      ) +
      lanterns([-30, 560], [176, 600], 3, '#f2605a') +
      lanterns([574, 600], [780, 560], 3, '#f2605a') +
      applyLight(pier(100, places.shop[1], 150) + pier(650, places.tower[1], 150), lights.evening) +
      lamplit(costumeShop(), places.shop) +
      group(applyLight(bookTower(), lights.night), { x: places.tower[0], y: places.tower[1], scale: 0.78 }) +
      lamplit(waterStage(), places.stage) +
      applyLight(
        lotus(70, 1310, 0.9, '#f9a5b6') +
          lotus(690, 1330, 0.9, '#ffd0d8') +
          lotus(120, 1500, 1.2, '#ffd0d8') +
          lotus(640, 1520, 1.2, '#f9a5b6'),
        lights.evening,
      ) +
      drawEach(
        [
          [300, 1010, 0.6],
          [452, 1040, 0.7],
          [350, 1110, 0.8],
          [470, 1190, 0.9],
          [262, 1220, 0.9],
          [176, 1330, 1.1],
          [590, 1270, 1],
          [560, 1450, 1.3],
          [196, 1460, 1.2],
          [380, 1540, 1.5],
        ] as const,
        ([x, y, size]) => driftingLight(x, y, size),
      ) +
      drawMany(46, () =>
        group(path(PETAL_SHAPE, emissiveGradient(roll.pick(['#f7a8bd', '#ffd3da', '#ffe3c0']))), {
          x: roll.between(0, WIDTH),
          y: roll.between(200, sceneHeight),
          turn: roll.between(0, 360),
          scale: roll.between(0.6, 1.3),
        }),
      ),
  );
}
