import { type Joint, limbOutline } from './curves';
import type { BackHair, Fringe, Look } from './head';
import {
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
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Colour of the highlights: lilac on dark hair, peach on lighter hair. */
const shine = (hair: string): string => mix(hair, parseInt(hair.slice(1, 3), 16) < 0x60 ? '#c3b0f0' : '#ffd0a6', 0.42);
/** Gradient of a lock, with highlights in the middle and at the tip. */
const sheen = (hair: string): string =>
  verticalGradient(
    darker(hair, 0.12),
    `${hair}@24`,
    `${mix(hair, shine(hair), 0.7)}@46`,
    `${hair}@66`,
    mix(hair, shine(hair), 0.3),
  );
const strand = (d: string, hair: string): string => line(d, withAlpha(darker(hair, 0.5), 0.42), 1.6);

/** Varies the colour from lock to lock, so that they can be told apart. */
const tone = (hair: string, i: number): string => [hair, mix(hair, shine(hair), 0.2), darker(hair, 0.14)][i % 3]!;

/** Draws one lock from the root to the tip. */
const lock = (hair: string, fill: string, joints: readonly Joint[]): string =>
  path(limbOutline(joints), fill, stroke(withAlpha(darker(hair, 0.5), 0.55), 1.5));

type Locks = readonly (readonly Joint[])[];

/** Creates locks of hair from texts such as `8 -90 10, 33 -80 17`: x, y and half width at several points. */
const locks = (...texts: readonly string[]): Locks =>
  texts.map((text) =>
    text.split(', ').map((joint): Joint => {
      const [x = 0, y = 0, r = 0] = joint.split(' ').map(Number);
      return [x, y, r];
    }),
  );

const crown =
  'M-60 12C-78 -52 -48 -96 0 -96C48 -96 78 -52 60 12C58 -6 54 -18 48 -27C32 -46 -32 -46 -48 -27C-54 -18 -58 -6 -60 12Z';

/** Clip path that keeps a fringe within the round shape of the head. */
const round = path('M-60 12C-78 -52 -48 -96 0 -96C48 -96 78 -52 60 12L120 60V220H-120V60Z', '#000');

/** Band of light around the crown, made of short strands. */
const gloss = (hair: string): string => {
  const light = mix(shine(hair), '#fff4ec', 0.45);
  const strands = Array.from({ length: 27 }, (_, i) => {
    const side = i / 13 - 1;
    const long = [19, 12, 24, 15, 9, 21, 13][i % 7]! * (1.1 - side * side * 0.5);
    const drawn = path(`M0 ${-long * 0.55}Q4.6 0 0 ${long}Q-4.6 0 0 ${-long * 0.55}Z`, withAlpha(light, 0.5));
    return group(drawn, { x: side * 54, y: -68 + side * side * 26, turn: side * -24 });
  });
  const glow = path(
    'M-58 -34Q-44 -80 0 -80Q44 -80 58 -34Q40 -56 0 -56Q-40 -56 -58 -34Z',
    verticalGradient(`${light}00`, `${light}48@44`, `${light}00`),
  );
  return glow + strands.join('');
};

const mirrored = (...texts: readonly string[]): Locks =>
  locks(...texts).flatMap((joints) => [joints, joints.map(([x, y, r]): Joint => [-x, y, r])]);

const fringes: Record<Fringe, Locks> = {
  curtain: mirrored(
    '8 -90 10, 33 -80 17, 51 -46 14, 57 -8 10, 56 22 5, 50 42 0.2',
    '1 -88 10, 14 -66 15, 32 -38 11, 46 -12 6, 54 12 0.2',
  ),
  sweep: locks(
    '26 -88 9, 45 -72 13, 56 -40 11, 58 -6 8, 53 28 0.2',
    '28 -90 10, 0 -80 18, -32 -58 18, -53 -24 13, -58 8 7, -52 38 0.2',
    '26 -88 9, 8 -66 15, -16 -42 13, -38 -20 8, -53 -2 0.2',
    '26 -86 8, 22 -62 11, 6 -38 9, -14 -20 0.2',
  ),
  straight: [-47, 47, -32, 32, -16, 16, 0].map((x) => [
    [x * 0.3, -88, 11],
    [x * 0.74, -64, 13],
    [x * 0.98, -36, 11],
    [x, -22, 9.5],
    [x * 0.98, -9 - (Math.abs(x) % 3), 7],
  ]),
  airy: [
    ...mirrored('12 -90 12, 38 -66 16, 53 -34 12, 56 -2 7, 50 32 0.2'),
    ...locks(
      '-6 -90 12, -24 -64 15, -38 -38 11, -43 -18 5, -41 -4 0.2',
      '8 -90 12, 26 -64 15, 38 -38 11, 43 -18 5, 41 -5 0.2',
      '2 -90 12, 14 -62 14, 23 -38 11, 24 -21 6, 19 -9 0.2',
      '-4 -90 12, -14 -62 14, -23 -38 11, -25 -20 6, -20 -7 0.2',
      '2 -90 10, 5 -62 12, 9 -38 9, 10 -21 5, 5 -9 0.2',
      '0 -90 12, -3 -62 13, -7 -38 10, -8 -20 5.4, -3 -6 0.2',
    ),
  ],
  tousled: locks(
    '10 -90 13, -28 -76 16, -52 -44 12, -53 -8 0.2',
    '20 -86 12, 48 -68 14, 57 -34 9, 52 -4 0.2',
    '12 -90 13, -8 -68 15, -30 -42 11, -37 -12 0.2',
    '18 -88 12, 36 -64 13, 42 -40 9, 34 -18 0.2',
    '16 -90 12, 16 -62 13, 10 -40 9, 10 -18 0.2',
    '14 -90 13, 2 -64 14, -12 -40 10, -14 -14 0.2',
  ),
  combed: locks(
    '-24 -84 12, -46 -70 13, -58 -38 9, -53 -6 0.2',
    '-26 -84 11, -2 -92 13, 34 -88 15, 57 -60 12, 60 -28 7, 53 -2 0.2',
    '-27 -84 9, -38 -60 11, -44 -36 8, -37 -14 0.2',
    '-26 -84 10, 2 -80 15, 32 -62 14, 50 -38 9, 51 -12 0.2',
    '-26 -84 9, -8 -70 14, 14 -52 13, 32 -34 9, 36 -14 0.2',
    '-26 -84 8, -14 -62 11, 4 -42 9, 12 -20 0.2',
  ),
};

const sides: Locks = mirrored('50 -34 5, 63 4 6, 66 44 5, 61 80 0.2', '46 -46 9, 58 -8 9, 59 32 8, 54 66 5, 45 92 0.2');
const shortSides: Locks = mirrored('48 -42 9, 56 -16 7, 54 6 5, 49 20 0.2');
/** Factor that makes men's long hair narrower: it is tied back, so that cheeks and shoulders stay visible. */
const BOUND = 0.74;

const tails = (xs: readonly number[], joints: (x: number, i: number) => readonly Joint[]): Locks => xs.map(joints);

/** Loose hair behind the body, the outermost locks first. */
const falls: Partial<Record<BackHair, Locks>> = {
  long: tails([-74, 74, -52, 52, -28, 28, 0], (x, i) => [
    [x * 0.62, -30, 18],
    [x * 0.84, 46, 18],
    [x * 0.96, 112, 15],
    [x * 0.9, 164 + (i % 3) * 8, 0.2],
  ]),
  wavy: tails([-74, 74, -52, 52, -28, 28, 0], (x, i) => [
    [x * 0.62, -30, 18],
    [x * 1.05, 22, 20],
    [x * 0.98, 64, 18],
    [x * 1.28, 108, 19],
    [x * 1.1, 146, 12],
    [x * 1.3, 172 + (i % 3) * 6, 0.2],
  ]),
  bob: tails([-62, 62, -44, 44, -22, 22, 0], (x, i) => [
    [x * 0.6, -40, 20],
    [x * 1.04, 2, 18],
    [x * 1.08, 38, 14],
    [x * 0.82, 68 - (i % 2) * 5, 0.2],
  ]),
  /** Hair that reaches down to the hips. */
  river: tails([-80, 80, -60, 60, -38, 38, -14, 14], (x, i) => [
    [x * 0.6, -30, 18],
    [x * 0.84, 60, 17],
    [x * 0.98, 160, 15],
    [x * 0.94, 250, 11],
    [x * 0.84, 316 + (i % 3) * 10, 0.2],
  ]),
  curls: tails([-82, 82, -60, 60, -34, 34, 0], (x, i) => [
    [x * 0.66, -50, 20],
    [x * 1.16, -8, 22],
    [x * 0.94, 26, 19],
    [x * 1.26, 60, 20],
    [x * 0.98, 92, 15],
    [x * 1.16, 118 + (i % 3) * 7, 3],
  ]),
  halfUp: tails([-68, 68, -46, 46, -22, 22, 0], (x, i) => [
    [x * 0.62, -30, 18],
    [x * 0.96, 40, 18],
    [x * 1.16, 96, 16],
    [x * 0.92, 150, 12],
    [x * 1.1, 200 + (i % 3) * 9, 0.2],
  ]),
  rings: mirrored('54 -10 7, 66 30 9, 67 74 7, 60 112 0.2'),
  twinBuns: mirrored('54 -20 8, 68 24 10, 70 70 8, 60 118 0.2'),
  short: locks(
    '-10 -70 20, -40 -84 13, -69 -72 0.2',
    '-4 -78 18, -22 -98 10, -46 -101 0.2',
    '10 -78 18, 34 -98 10, 58 -94 0.2',
    '30 -66 18, 60 -66 11, 74 -44 0.2',
  ),
  ponytail: locks(
    '38 -76 9, 74 -94 15, 100 -64 19, 104 -10 20, 94 48 17, 100 100 10, 88 150 0.2',
    '40 -72 8, 72 -72 13, 84 -30 15, 82 30 14, 76 84 9, 62 130 0.2',
  ),
};

const ball = (x: number, y: number, r: number, hair: string): string =>
  circle(x, y, r, sheen(hair), stroke(withAlpha(darker(hair, 0.5), 0.55), 1.5)) +
  group(
    strand(
      `M${-r * 0.86} ${r * 0.1}Q${-r * 0.1} ${r * 0.9} ${r * 0.84} ${-r * 0.1}M${-r * 0.6} ${-r * 0.56}Q${r * 0.1} ${r * 0.34} ${r * 0.66} ${-r * 0.6}`,
      hair,
    ) +
      path(
        `M${-r * 0.62} ${-r * 0.36}Q0 ${-r * 1.08} ${r * 0.56} ${-r * 0.46}Q0 ${-r * 0.66} ${-r * 0.62} ${-r * 0.36}Z`,
        withAlpha(lighter(hair, 0.6), 0.5),
      ),
    { x, y },
  );

/** Lock that forms a ring. */
const ring = (x: number, y: number, rx: number, ry: number, hair: string): string =>
  ellipse(x, y, rx, ry, 'none', stroke(darker(hair, 0.46), 19)) +
  ellipse(x, y, rx, ry, 'none', stroke(hair, 16)) +
  ellipse(x - 1.5, y - 2, rx, ry, 'none', stroke(mix(hair, shine(hair), 0.5), 3.4)) +
  ellipse(x + 2, y + 3, rx, ry, 'none', stroke(withAlpha(darker(hair, 0.5), 0.4), 1.6));

const pair = (draw: (x: number) => string): string => draw(-1) + draw(1);

/** Draws the buns and rings of pinned-up hairstyles. */
const knots: Partial<Record<BackHair, (hair: string) => string>> = {
  bun: (hair) => ball(0, -100, 32, hair),
  twinBuns: (hair) => pair((side) => ball(side * 52, -78, 27, hair)),
  rings: (hair) => pair((side) => ring(side * 58, -88, 22, 27, hair)),
  loops: (hair) => ball(0, -98, 24, hair) + pair((side) => ring(side * 67, 26, 15, 34, hair)),
  updo: (hair) => ball(-30, -86, 30, hair) + ball(30, -86, 30, hair) + ball(0, -104, 36, hair),
  lowBun: (hair) => ball(49, 48, 31, hair),
  tower: (hair) =>
    pair((side) => ring(side * 34, -104, 24, 20, hair)) + ball(0, -126, 25, hair) + ball(0, -98, 33, hair),
  halfUp: (hair) => ball(0, -98, 25, hair),
};

/** Hair behind the body. */
export function backHair({ hair, back, man }: Look): string {
  const deep = darker(hair, 0.24);
  const mass = back === 'short' ? path('M-57 -30C-63 -4 -56 16 -46 30L-34 40H34L46 30C56 16 63 -4 57 -30Z', deep) : '';
  const knot = knots[back]?.(hair) ?? '';
  const up = man ? group(knot, { y: -34, scale: 0.66 }) : knot;
  const fall = (tint: string): string =>
    verticalGradient(darker(tint, 0.3), `${darker(tint, 0.08)}@42`, mix(tint, shine(tint), 0.42));
  // `bound` makes men's long hair narrower. `i >> 1` gives the left and right lock of a pair the same colour.
  const bound = man && back !== 'short' && back !== 'ponytail' ? BOUND : 1;
  const drawn = drawEach(
    (falls[back] ?? []).map((joints) => joints.map(([x, y, r]): Joint => [x * bound, y, r])),
    (joints, i) => lock(hair, fall(tone(hair, i >> 1)), joints),
  );
  const tie =
    back === 'ponytail'
      ? group(rect(-8, -12, 16, 24, 7, '#f47a78', stroke('#c4505a', 1.5)), { x: 46, y: -77, turn: -46 })
      : '';
  return ellipse(0, -20, 62, 70, verticalGradient(hair, deep)) + mass + drawn + up + tie;
}

/** Braid in front of the shoulder. */
const plait = (hair: string): string =>
  drawMany(9, (i) => {
    const side = i % 2 ? 1 : -1;
    const [x, y, r] = [63 - i * 1.2 + Math.sin(i * 0.7) * 2, 44 + i * 13.5, 13.5 - i * 0.55];
    return group(
      ellipse(side * r * 0.36, 0, r, r * 0.72, sheen(hair), stroke(withAlpha(darker(hair, 0.5), 0.6), 1.5)),
      {
        x,
        y,
        turn: side * -34,
      },
    );
  }) +
  path('M44 164Q52 160 60 164L64 186Q54 196 42 188Z', sheen(hair), stroke(withAlpha(darker(hair, 0.5), 0.6), 1.5)) +
  rect(43, 158, 18, 9, 4, '#f47a78', stroke('#c4505a', 1.4));

/** Line of the parting, for fringes that have one. */
const partings: Partial<Record<Fringe, string>> = {
  curtain: 'M3 -92Q5 -76 3 -58',
  sweep: 'M28 -88Q33 -76 36 -62',
  combed: 'M-24 -88Q-30 -76 -33 -62',
};
const parting = ({ hair, fringe }: Look): string => {
  const d = partings[fringe];
  return d
    ? line(d, withAlpha(darker(hair, 0.6), 0.55), 3) + group(line(d, withAlpha(shine(hair), 0.6), 1.4), { x: 2.4 })
    : '';
};

/** Hair in front of the face and the shoulders. */
export function frontHair(look: Look, face: string): string {
  const { hair, fringe, back } = look;
  const shapes = fringes[fringe];
  const onHead = (body: string): string => (look.man ? body : clip(round, body));
  const drawn = drawEach(shapes, (joints, i) => lock(hair, sheen(tone(hair, i)), joints));
  const shadow = drawEach(shapes, (joints) => path(limbOutline(joints), '#c4625c'));
  const roundness = clip(
    drawEach([crown, ...shapes.map(limbOutline)], (d) => path(d, '#000')),
    rect(-66, -100, 132, 170, 0, horizontalGradient('#ffffff24', '#ffffff00@40', '#2b163000@62', '#2b163038')),
  );
  return (
    drawEach(back === 'short' || look.man ? shortSides : sides, (joints) => lock(hair, sheen(hair), joints)) +
    clip(path(face, '#000'), group(shadow, { x: 2, y: 7, opacity: 0.3 })) +
    path(crown, sheen(hair), stroke(withAlpha(darker(hair, 0.5), 0.5), 1.5)) +
    onHead(drawn) +
    clip(path(crown, '#000'), gloss(hair)) +
    onHead(roundness) +
    parting(look) +
    (back === 'braid' || back === 'braids' ? plait(hair) : '') +
    (back === 'braids' ? group(plait(hair), { flip: true }) : '')
  );
}
