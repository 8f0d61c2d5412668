import { halfLengthPerson } from './posters';
import { shadedCircle, shadedPath } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  horizontalGradient,
  lighter,
  line,
  mix,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Light, middle and dark colour of each metal. */
const metals = {
  silver: ['#fdfeff', '#c3cfe6', '#8795ba'],
  gold: ['#fff8d6', '#f9c652', '#c27a24'],
  rose: ['#fff1e8', '#f6a58c', '#c05a58'],
  violet: ['#f6eaff', '#a284e0', '#5b3f9c'],
  jade: ['#f0fff4', '#7fd0aa', '#2f8b74'],
  azure: ['#effaff', '#7fbdec', '#3a6fb4'],
} as const;

type Metal = keyof typeof metals;

const cards: readonly (readonly [metal: Metal, gem: string, person: string])[] = [
  ['silver', '#4f9fe8', '107'],
  ['gold', '#e8485c', '116'],
  ['rose', '#8d5fd8', '111'],
  ['violet', '#ffc24a', '108'],
  ['jade', '#ff8fa4', '114'],
  ['azure', '#ffd35c', '112'],
  ['rose', '#3fb08a', '104'],
  ['gold', '#3f9ee0', '110'],
  ['silver', '#f2668c', '106'],
];

const [WIDTH, HEIGHT, CORNER] = [600, 376, 38];
const [FACE_X, FACE_Y, FACE] = [422, 204, 132];

/** Pattern of fine lines, as on banknotes. */
const rosette = (x: number, y: number, reach: number, tint: string): string =>
  group(
    drawMany(18, (i) => group(ellipse(0, 0, reach, reach * 0.42, 'none', stroke(tint, 1.6)), { turn: i * 10 })),
    { x, y },
  );

/** Cut gem seen from above, in a metal setting. */
function stone(tint: string, metal: string): string {
  const around = Array.from({ length: 8 }, (_, i) => {
    const [from, to] = [((i - 0.5) * Math.PI) / 4, ((i + 0.5) * Math.PI) / 4];
    const at = (angle: number, reach: number): string => `${Math.cos(angle) * reach} ${Math.sin(angle) * reach}`;
    const light = 0.5 + 0.5 * Math.cos(from + 2.4);
    return path(
      `M${at(from, 42)}L${at(to, 42)}L${at(to, 23)}L${at(from, 23)}Z`,
      mix(darker(tint, 0.3), lighter(tint, 0.7), light),
      stroke(lighter(tint, 0.5), 1),
    );
  });
  const claws = Array.from({ length: 8 }, (_, i) =>
    shadedCircle(Math.cos((i * Math.PI) / 4) * 47, Math.sin((i * Math.PI) / 4) * 47, 6, metal),
  );
  return (
    circle(0, 0, 62, radialGradient(`${lighter(tint, 0.6)}d0`, `${lighter(tint, 0.6)}00`)) +
    shadedCircle(0, 0, 50, metal) +
    around.join('') +
    circle(0, 0, 24, verticalGradient(lighter(tint, 0.75), tint)) +
    claws.join('') +
    path('M-12 -12Q0 -20 12 -13Q2 -10 -12 -12Z', '#ffffffe0')
  );
}

/** Curled ornament in a corner of the card. */
const scroll = (x: number, y: number, tint: string, isLow = false): string =>
  group(
    line('M0 62V24Q0 0 24 0H62M12 50Q10 12 50 12M24 38Q16 22 32 20Q42 24 34 32', tint, 4) +
      circle(18, 18, 5, lighter(tint, 0.6)),
    { x, y, turn: isLow ? 180 : 0, flip: isLow },
  );

const glint = (x: number, y: number, size: number): string =>
  path(
    `M${x} ${y - size}Q${x} ${y} ${x + size} ${y}Q${x} ${y} ${x} ${y + size}Q${x} ${y} ${x - size} ${y}Q${x} ${y} ${x} ${y - size}Z`,
    '#ffffff',
  );

/** Card of a paid pass, such as the monthly card, 600 x 376. Its lower left corner stays empty for the pass's name. */
export function passCard(number: number): Art {
  const [metal, gem, person] = cards[(number + cards.length - 1) % cards.length]!;
  const [light, middle, deep] = metals[metal];
  const plate = rect(8, 8, WIDTH - 16, HEIGHT - 24, CORNER, '#000');
  const ring = (r: number, width: number, dye: string): string => circle(FACE_X, FACE_Y, r, 'none', stroke(dye, width));
  // Clips the portrait: the person's head may rise above the round medallion, but not above the card.
  const window = path(
    `M${FACE_X - FACE} 8H${FACE_X + FACE}V${FACE_Y}A${FACE} ${FACE} 0 0 1 ${FACE_X - FACE} ${FACE_Y}Z`,
    '#000',
  );
  return art(
    WIDTH,
    HEIGHT,
    rect(8, 16, WIDTH - 16, HEIGHT - 24, CORNER, darker(deep, 0.35)) +
      rect(
        8,
        8,
        WIDTH - 16,
        HEIGHT - 24,
        CORNER,
        verticalGradient(light, `${middle}@34`, `${lighter(middle, 0.4)}@58`, deep),
      ) +
      clip(
        plate,
        rosette(170, 200, 250, withAlpha('#ffffff', 0.3)) +
          rosette(FACE_X, FACE_Y, 250, withAlpha(deep, 0.2)) +
          group(rect(-60, -300, 70, 900, 0, horizontalGradient('#ffffff00', '#ffffff80', '#ffffff00')), {
            x: 250,
            turn: 24,
          }) +
          group(rect(-60, -300, 26, 900, 0, horizontalGradient('#ffffff00', '#ffffff90', '#ffffff00')), {
            x: 330,
            turn: 24,
          }),
      ) +
      circle(FACE_X, FACE_Y, FACE, radialGradient('#ffffff', lighter(middle, 0.55), lighter(gem, 0.35))) +
      clip(window, group(halfLengthPerson(person), { x: FACE_X, y: 178, scale: 1.05 })) +
      clip(rect(0, FACE_Y, WIDTH, HEIGHT, 0, '#000'), ring(FACE, 16, darker(deep, 0.2)) + ring(FACE, 11, light)) +
      ring(FACE + 13, 2.4, withAlpha('#ffffff', 0.6)) +
      drawEach([-1, 1], (side) => shadedCircle(FACE_X + side * FACE, FACE_Y, 11, gem)) +
      shadedPath(
        `M${FACE_X - 22} ${FACE_Y + FACE - 4}L${FACE_X} ${FACE_Y + FACE - 22}L${FACE_X + 22} ${FACE_Y + FACE - 4}L${FACE_X} ${FACE_Y + FACE + 14}Z`,
        gem,
        26,
      ) +
      rect(19, 19, WIDTH - 38, HEIGHT - 46, CORNER - 10, 'none', stroke(withAlpha(darker(deep, 0.2), 0.7), 2.4)) +
      rect(22, 22, WIDTH - 44, HEIGHT - 52, CORNER - 12, 'none', stroke('#ffffffb0', 2)) +
      scroll(36, 36, darker(deep, 0.1)) +
      scroll(36, HEIGHT - 44, darker(deep, 0.1), true) +
      group(stone(gem, middle), { x: 160, y: 128, scale: 1.25 }) +
      rect(8, 8, WIDTH - 16, HEIGHT - 24, CORNER, 'none', stroke(darker(deep, 0.3), 4)) +
      rect(12, 12, WIDTH - 24, HEIGHT - 32, CORNER - 4, 'none', stroke(lighter(light, 0.6), 3)) +
      glint(214, 78, 22) +
      glint(72, 300, 14) +
      glint(566, 52, 17),
  );
}
