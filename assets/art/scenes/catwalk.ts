import { choose } from '../catalogue/request';
import { type Dye, dyes } from '../dyes';
import { blossom } from '../ornaments';
import { halfLengthPerson, sunburst } from '../posters';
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
  horizontalGradient,
  lighter,
  line,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { sceneHeight } from './nature';

const WIDTH = 750;
const MIDDLE = WIDTH / 2;
/** Y at which the wall meets the floor. */
const FLOOR = 860;

/** Left velvet curtain, held back by a cord. */
function curtain(): string {
  const velvet = 'M-20 250H236Q230 470 150 640Q104 740 96 900H-20Z';
  const folds = [20, 62, 104, 146, 190];
  return clip(
    path(velvet, '#000'),
    path(velvet, horizontalGradient('#8f2f57', '#d45573@40', '#a83a63@75', '#d95f7c')) +
      drawEach(folds, (x, i) =>
        line(`M${x} 240Q${x - 4} 520 ${x * 0.5 - 6} 920`, i % 2 ? '#ff9db440' : '#5c1c4660', 14),
      ),
  );
}

/** Draped velvet along the upper edge, with a golden fringe. */
const swags = (): string =>
  drawMany(5, (i) => {
    const x = i * 150;
    return (
      path(
        `M${x} 190H${x + 150}Q${x + 140} 330 ${x + 75} 340Q${x + 10} 330 ${x} 190Z`,
        verticalGradient('#b23f66', '#e0667f'),
      ) +
      line(`M${x + 24} 214Q${x + 75} 296 ${x + 126} 214M${x + 12} 250Q${x + 75} 330 ${x + 138} 250`, '#7d274f60', 6) +
      line(`M${x + 2} 262Q${x + 18} 332 ${x + 75} 340Q${x + 132} 332 ${x + 148} 262`, '#ffd98c', 8)
    );
  });

/** Row of round lamps along a curve. `at(0)` is the position of the first lamp, `at(1)` of the last. */
const bulbs = (count: number, at: (way: number) => readonly [x: number, y: number], size: number): string =>
  drawMany(count, (i) => {
    const [x, y] = at(i / (count - 1));
    return (
      circle(x, y, size * 2.6, glow('#fff0b870', '#ffc86a00')) +
      circle(x, y, size, emissiveGradient('#fffdf0', '#ffdf8a'))
    );
  });

/** Gilded arch with an evening sky behind it, at the rear end of the runway. */
const arch = (): string =>
  path(
    `M178 ${FLOOR}V560A197 197 0 0 1 572 560V${FLOOR}Z`,
    verticalGradient('#ffe6a6', '#d9944c'),
    stroke('#a96a2c', 3),
  ) +
  path(`M206 ${FLOOR}V562A169 169 0 0 1 544 562V${FLOOR}Z`, verticalGradient('#6b4a9c', '#b06aa8@55', '#f5a58c')) +
  drawEach(
    [
      [300, 520],
      [372, 462],
      [448, 530],
      [330, 600],
      [420, 610],
      [270, 620],
      [486, 600],
    ] as const,
    ([x, y], i) => circle(x, y, 2.4 + (i % 3), '#fff6d8'),
  ) +
  bulbs(
    23,
    (way) => {
      const turn = Math.PI * (1 + way);
      return [MIDDLE + Math.cos(turn) * 183, 560 + Math.sin(turn) * 183];
    },
    6,
  ) +
  drawEach([600, 660, 720, 780, 840], (y) => bulbs(2, (way) => [192 + way * 366, y], 6));

/** Runway towards the viewer, with lamps along both edges. */
const runway = (): string => {
  const edge = (way: number, side: number): readonly [number, number] => [
    MIDDLE + side * (150 + way * 240),
    FLOOR + way * (sceneHeight - FLOOR),
  ];
  return (
    path(`M215 ${FLOOR}H535L790 ${sceneHeight}H-40Z`, verticalGradient('#fff3dc', '#ffdcb8@40', '#f3bd9a')) +
    path(`M330 ${FLOOR}H420L520 ${sceneHeight}H230Z`, verticalGradient('#ffffff90', '#ffffff00')) +
    line(`M215 ${FLOOR}L-40 ${sceneHeight}M535 ${FLOOR}L790 ${sceneHeight}`, '#d9944c', 9) +
    drawEach([-1, 1], (side) => bulbs(12, (way) => edge(way ** 1.4 * 0.9 + 0.02, side * 1.06), 8))
  );
};

/** Background of the suit show, where players display outfits: a hall with velvet curtains in the evening. */
export function catwalk(): Art {
  const roll = seededRandom('catwalk');
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, FLOOR + 4, 0, verticalGradient('#4d2f63', '#7b4a86@45', '#a86a92')) +
      drawEach([60, 690], (x) =>
        rect(x - 34, 240, 68, FLOOR - 240, 0, horizontalGradient('#8a5590', '#b27cae@50', '#7b4a86')),
      ) +
      arch() +
      rect(0, FLOOR, WIDTH, sceneHeight - FLOOR, 0, verticalGradient('#7d4a78', '#5a3462')) +
      runway() +
      curtain() +
      group(curtain(), { x: WIDTH, flip: true }) +
      swags() +
      drawMany(46, () =>
        circle(
          roll.between(0, WIDTH),
          roll.between(360, 1240),
          roll.between(2, 5),
          withAlpha(roll.pick(['#ffe9a8', '#ffffff', '#ffc4d4']), 0.7),
        ),
      ),
  );
}

/** Cone of light from above, 300 x 700. */
export const spotlight = (): Art =>
  art(300, 700, path('M128 0H172L290 668Q150 712 10 668Z', verticalGradient('#fff6d0b0', '#fff0c060@60', '#ffe9b030')));

/** Podium for a person, 300 x 92. */
export const podium = (): Art =>
  art(
    300,
    92,
    ellipse(150, 62, 146, 28, '#4a274060') +
      path('M14 36V54Q14 82 150 82Q286 82 286 54V36Z', verticalGradient('#f7bd68', '#c9792e'), stroke('#8c4f2c', 2.5)) +
      ellipse(150, 36, 136, 30, verticalGradient('#fffaf0', '#ffe0b4'), stroke('#e0a04e', 4)) +
      ellipse(150, 36, 104, 20, 'none', stroke('#ffffff', 3)) +
      drawEach([-108, -66, -22, 22, 66, 108], (x) =>
        circle(150 + x, 68 - (x / 20) ** 2 / 3, 5, emissiveGradient('#fffdf0', '#ffd98c')),
      ),
  );

/** Dress form with a tulle skirt, 220 x 332. Views show it as a placeholder where a person is still missing. */
export function tulleDressForm(): Art {
  const torso =
    'M99 34Q100 50 84 56Q70 60 69 70Q77 82 70 98Q67 122 87 148H133Q153 122 150 98Q143 82 151 70Q150 60 136 56Q120 50 121 34Z';
  const skirt = (half: number, low: number, tint: string): string => {
    const [left, right] = [110 - half, 110 + half];
    const hem = drawMany(
      6,
      (i) => `Q${right - (i + 0.5) * (half / 3)} ${low + 15} ${right - (i + 1) * (half / 3)} ${low}`,
    );
    const folds = drawMany(
      7,
      (i) => `M${92 + i * 6} 160Q${110 + (i - 3) * half * 0.17} 220 ${110 + (i - 3) * half * 0.28} ${low - 6}`,
    );
    return (
      path(
        `M85 146H135Q${right - 18} 190 ${right} ${low}${hem}Q${left + 18} 190 85 146Z`,
        verticalGradient(lighter(tint, 0.25), tint),
        stroke(darker(tint, 0.22), 2),
      ) + line(folds, withAlpha(darker(tint, 0.3), 0.35), 2.4)
    );
  };
  return art(
    220,
    332,
    ellipse(110, 320, 62, 9, '#4a274040') +
      line('M110 280V312M110 306L70 320M110 306L150 320', '#a96a2c', 9) +
      line('M110 280V312M110 306L70 320M110 306L150 320', '#f0b45e', 5) +
      skirt(98, 282, '#f3b3c0') +
      skirt(80, 248, '#fbd3d6') +
      path(torso, horizontalGradient('#fff6e6', '#fbe3c8@55', '#e6bd9a'), stroke('#b98560', 2.5)) +
      line('M110 52V148M88 60Q82 104 96 148M132 60Q138 104 124 148', '#c9976e90', 2) +
      ellipse(110, 34, 13, 5, '#ffe6a6', stroke('#a96a2c', 2)) +
      circle(110, 21, 9, emissiveGradient('#fff3c8', '#e9a545'), stroke('#a96a2c', 2)) +
      path(
        'M82 141Q110 150 138 141V157Q110 166 82 157Z',
        verticalGradient('#ff9db1', '#e5687f'),
        stroke('#b3405c', 2),
      ) +
      blossom(128, 151, 17, '#fff1ee', '#ffc34d'),
  );
}

/** Empty or filled (`isDone`) progress ring, 120 x 120. Views show the progress by masking the filled ring. */
export const progressRing = (isDone: boolean): Art => {
  const [fill, rim] = isDone ? ['#ffc34d', '#e08a2c'] : ['#f3e4d2', '#d9c2ac'];
  const disc = isDone ? '' : circle(60, 60, 50, verticalGradient('#fffdf2', '#ffeccb'));
  return art(
    120,
    120,
    disc + circle(60, 60, 50, 'none', stroke(rim, 16)) + circle(60, 60, 50, 'none', stroke(fill, 10)),
  );
};

/** Person and colour on the ticket for each theme of the suit show, an exhibition of outfits. */
const stars: readonly (readonly [person: string, dye: Dye])[] = [
  ['111', dyes.rose],
  ['107', dyes.jade],
  ['116', dyes.gold],
];

/** Ticket for a theme of the suit show (an exhibition of outfits), 224 x 112, with room for the theme's name. */
export function suitShowTicket(theme: number): Art {
  const [person, dye] = choose(stars, theme - 1);
  const frame = rect(3, 3, 218, 106, 18, '#000');
  return art(
    224,
    112,
    clip(
      frame,
      rect(0, 0, 224, 112, 0, horizontalGradient(dye.main, lighter(dye.main, 0.5))) + sunburst(160, 56, 120, dye),
    ) +
      clip(frame, group(halfLengthPerson(person), { x: 166, y: 58, scale: 0.56 })) +
      blossom(24, 90, 14, lighter(dye.main, 0.6)) +
      rect(3, 3, 218, 106, 18, 'none', stroke(darker(dye.main, 0.2), 4)) +
      rect(7, 7, 210, 98, 14, 'none', stroke('#fffaf0', 3)),
  );
}
