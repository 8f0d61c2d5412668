import { type Joint, limbOutline, limbStrip, mirroredOutline, type Point } from './curves';
import type { Look } from './head';
import {
  drawEach,
  ellipse,
  group,
  horizontalGradient,
  line,
  mix,
  type Placement,
  path,
  radialGradient,
  stroke,
  withAlpha,
} from './svg';

/** The body in head units (see `head.ts`): chin at y 62, soles at y 730. All clothes are cut to fit this body. */

/** Arm that hangs down beside the body. */
export const restingArm: readonly Joint[] = [
  [57, 112, 14],
  [73, 152, 13],
  [84, 204, 10.5],
  [93, 248, 9],
  [102, 288, 6.5],
];

/** Pose of the arm that holds things, in degrees: 0 hangs down, more lifts it. `forearm` is relative to `arm`. */
export interface ArmAngles {
  readonly arm: number;
  readonly forearm: number;
}
const [SHOULDER, , ELBOW] = restingArm as readonly [Joint, Joint, Joint];

const turned = ([x, y, r]: Joint, [cx, cy]: Joint, degrees: number): Joint => {
  const [cos, sin] = [Math.cos((-degrees * Math.PI) / 180), Math.sin((-degrees * Math.PI) / 180)];
  return [cx + (x - cx) * cos - (y - cy) * sin, cy + (x - cx) * sin + (y - cy) * cos, r];
};

/** Joints of `restingArm` after lifting it by these angles. */
export const raisedArm = ({ arm: up, forearm }: ArmAngles): readonly Joint[] =>
  restingArm.map((joint, i) => turned(i > 2 ? turned(joint, ELBOW, forearm) : joint, SHOULDER, up));

/** Arm with the hand on the hip. */
export const hipArm: readonly Joint[] = [
  [-57, 112, 14],
  [-79, 150, 12.6],
  [-100, 191, 10.6],
  [-83, 214, 9],
  [-60, 232, 6.4],
];
/** Joints of both arms: first the arm on the left of the picture, then the arm that can hold an object. */
export type Arms = readonly (readonly Joint[])[];
export const defaultArms: Arms = [hipArm, restingArm];
const across = (arm: readonly Joint[]): readonly Joint[] => arm.map(([x, y, r]): Joint => [-x, y, r]);
/** Arms that hang down on both sides, for icons that show clothes without a person. */
export const hangingArms: Arms = [across(restingArm), restingArm];

const crossing: readonly Joint[] = [
  [57, 112, 14],
  [76, 152, 13],
  [85, 197, 10.8],
  [58, 217, 9],
  [27, 227, 6.4],
];
const raised: readonly Joint[] = [
  [57, 112, 14],
  [70, 145, 13],
  [81, 178, 11],
  [93, 199, 10],
  [102, 182, 9.6],
  [97, 155, 8.4],
  [86, 127, 6.6],
];
/** Arm poses of characters with fixed outfits. Garments of the dress-up figure only fit `defaultArms`. */
export const armPoses = {
  folded: [across(crossing), crossing],
  akimbo: [hipArm, across(hipArm)],
  showing: [hipArm, raised],
} as const satisfies Record<string, Arms>;

/** Joints of both legs. The first leg carries the weight, and the knee of the second leans against it. */
export const legs: readonly (readonly Joint[])[] = [
  [
    [28, 296, 33],
    [27, 372, 29.5],
    [21, 452, 21],
    [18, 494, 17.4],
    [20, 546, 19.8],
    [15, 622, 12.4],
    [11, 690, 7.8],
  ],
  [
    [-28, 296, 33],
    [-30, 372, 29],
    [-29, 452, 20.6],
    [-29, 494, 17],
    [-37, 546, 19],
    [-43, 622, 12],
    [-47, 690, 7.8],
  ],
];
/** Position, rotation and scale of both feet. The position is that of the ankle. */
export const footPlacements: readonly Required<Pick<Placement, 'x' | 'y' | 'turn' | 'scale'>>[] = [
  { x: 11, y: 683, turn: -8, scale: 1.1 },
  { x: -48, y: 683, turn: 24, scale: 1.1 },
];

/** Vertical position of the waist in drawings of persons. */
export const WAIST_Y = 212;
const trunk: readonly Point[] = [
  [15, 60],
  [16, 80],
  [30, 95],
  [60, 103],
  [67, 116],
  [57, 146],
  [53, 172],
  [44, 194],
  [39, 214],
  [44, 240],
  [56, 276],
  [59, 306],
  [48, 336],
];
const mansTrunk: readonly Point[] = [[19, 56], [20, 78], [36, 92], ...trunk.slice(3)];
/** Outline around the body and both legs, from the chest to the floor, as pairs of half width and y. */
const lowerBody: readonly Point[] = [
  [57, 146],
  [53, 172],
  [44, 194],
  [39, 212],
  [44, 240],
  [56, 276],
  [59, 306],
  [57, 376],
  [53, 462],
  [53, 520],
  [56, 560],
  [55, 626],
  [55, 690],
  [55, 740],
];

/** Half the width of the body at height `y`, in head units (see `head.ts`). Clothes must be at least as wide. */
export function bodyHalfWidth(y: number): number {
  const next = lowerBody.findIndex((point) => point[1] >= y);
  const [to, from] = [lowerBody[next] ?? lowerBody.at(-1)!, lowerBody[next - 1] ?? lowerBody[0]!];
  const way = to[1] === from[1] ? 0 : Math.min(1, (y - from[1]) / (to[1] - from[1]));
  return from[0] + (to[0] - from[0]) * way;
}

/**
 * Outline of the undergarment, as pairs of half width and y. It is narrower than all other clothes, so that it never
 * shows under them.
 */
const slip: readonly Point[] = [
  [51, 147],
  [54, 153],
  [51, 172],
  [42, 194],
  [37, 214],
  [42, 240],
  [54, 276],
  [57, 306],
  [54, 340],
];

/** Colour of the outline around skin, as dark as the seams of clothes. */
const skinOutlineColour = (look: Look): string => mix(look.skin, '#a8503f', 0.6);
const outline = (look: Look, width: number): string => stroke(skinOutlineColour(look), width);

/** Shades a limb with plain paths only: blurs and clips beyond the picture's edge crash the SVG renderer. */
function roundness([[x, y, r], ...rest]: readonly [Joint, ...Joint[]]): string {
  // Narrow the start of the limb, so that its shading doesn't fall on the shoulder or hip.
  const free: readonly Joint[] = [[x, y, r * 0.2], ...rest];
  const shade = [0.05, -0.16, -0.34, -0.5, -0.64, -0.78, -0.9].map((to) =>
    path(limbStrip(free, -1, to), withAlpha('#e0654f', 0.062)),
  );
  const light = [0.08, 0.16, 0.26].map((half) => path(limbStrip(free, 0.42 - half, 0.42 + half), '#ffffff2c'));
  return shade.join('') + light.join('');
}
/** Shading of each limb, cached because all people share the same limbs. */
const roundnessCache = new WeakMap<readonly Joint[], string>();
function rounded(joints: readonly Joint[], { skin }: Look): string {
  const lit = roundnessCache.get(joints) ?? roundness(joints as readonly [Joint, ...Joint[]]);
  roundnessCache.set(joints, lit);
  return path(limbOutline(joints), skin) + lit;
}

/** Draws several shapes with one common outline, so that no lines show where they overlap. */
const joined = (shapes: readonly string[], skin: string, edge: string): string =>
  drawEach(shapes, (d) => path(d, skin, edge)) + drawEach(shapes, (d) => path(d, skin));

const palm = 'M-6.4 -8C-8.6 4 -9.6 11 -8.8 17Q0 22 8.6 16.5C9.4 8 8.4 2 6.4 -8Z';
const thumb = limbOutline([
  [5.4, 2, 4],
  [10.8, 10, 3.4],
  [12.6, 18, 2.9],
  [11.6, 24, 1.6],
]);
/** Outlines of the four fingers. They are slightly bent, the outer ones more. */
const fingers = [
  [5.6, 34, 3],
  [1.6, 37.6, 3.1],
  [-2.6, 35.4, 3],
  [-6.4, 29.6, 2.6],
].map(([x = 0, tip = 0, r = 0]) =>
  limbOutline([
    [x * 0.94, 11, r + 0.2],
    [x * 1.16 + 0.6, 11 + (tip - 11) * 0.5, r],
    [x * 1.06 - 0.4, tip - 3, r * 0.84],
    [x * 0.86 - 1.4, tip + 1, r * 0.4],
  ]),
);

/** Hand with the thumb on the right. `holds` omits the fingers: `closedFingers` draws them over the object. */
export const hand = (look: Look, holds = false): string =>
  joined([thumb, palm, ...(holds ? [] : fingers)], look.skin, outline(look, 2.4)) +
  path('M-5.4 -10H5.4L5.8 3H-5.8Z', look.skin) +
  (holds
    ? ''
    : line('M4 19Q5 26 3.6 32M-0.4 20Q0.4 27 -1 33M-4.8 19Q-4 25 -5.4 29', withAlpha(skinOutlineColour(look), 0.6), 1));

/** Fingers closed around an upright object. */
export const closedFingers = (look: Look): string =>
  drawEach([-8.6, -2.9, 2.9, 8.2], (y, i) =>
    path(
      limbOutline([
        [-7.4, y, 2.8],
        [0, y - 0.5, 3.3],
        [6.4 - i * 0.5, y + 0.3, 2.9],
        [9 - i * 0.7, y + 0.8, 1.5],
      ]),
      look.skin,
      outline(look, 1.2),
    ),
  );

/** Draws the edge of an armhole: trim on sleeveless clothes, or skin colour to hide the arm's outline. */
export function armhole(joints: readonly Joint[], colour: string, width: number): string {
  const [[x, y], [nextX, nextY]] = joints as readonly [Joint, Joint];
  const turn = (Math.atan2(nextY - y, nextX - x) * 180) / Math.PI - 90;
  return group(line('M-4 -9.6Q-10.4 -9.6 -13 -4Q-15 3.5 -12.8 13', colour, width), { x, y, turn, flip: x < 0 });
}

/** Bare arm. The armhole in skin colour hides the outline between chest and shoulder. */
const arm = (look: Look, joints: readonly Joint[]): string =>
  path(limbOutline(joints), look.skin, outline(look, 3)) + rounded(joints, look) + armhole(joints, look.skin, 4.2);

const instep = 'M-8 -6C-8 8 -11.4 18 -11.4 27Q-11 35 -5 36H5Q11 35 11.4 27C11.4 18 8 8 8 -6Z';
const toes = [
  [7, 34.4, 4.2],
  [1.6, 36, 3.2],
  [-2.8, 35, 3],
  [-6.6, 32.8, 2.7],
  [-9.6, 29.6, 2.3],
].map(([x = 0, y = 0, r = 0]) =>
  limbOutline([
    [x, y - 8, r],
    [x, y, r],
    [x, y + r, r * 0.6],
  ]),
);
/** Foot from the front, with the big toe on the right. */
const foot = (look: Look): string =>
  joined([instep, ...toes], look.skin, outline(look, 2.6)) +
  path(instep, horizontalGradient('#e0654f00@45', '#e0654f50'));

function leg(look: Look, joints: readonly Joint[], stand: (typeof footPlacements)[number]): string {
  const shape = limbOutline(joints);
  const [x = 0, y = 0] = joints[3] ?? [];
  return (
    path(shape, look.skin, outline(look, 3)) +
    group(foot(look), { ...stand, flip: stand.x > 0 }) +
    rounded(joints, look) +
    ellipse(stand.x, stand.y + 6, 9, 13, radialGradient(look.skin, `${look.skin}00`)) +
    ellipse(x, y - 4, 17, 19, radialGradient('#ff8f8440', '#ff8f8400'))
  );
}

/** Centre of the palm at the end of an arm, and the hand's rotation in degrees. */
export function palmOf(joints: readonly Joint[]): { readonly x: number; readonly y: number; readonly turn: number } {
  const [[fx, fy], [x, y]] = [joints.at(-2)!, joints.at(-1)!];
  const turn = (Math.atan2(y - fy, x - fx) * 180) / Math.PI - 90;
  const reach = 15 / Math.hypot(x - fx, y - fy);
  return { x: x + (x - fx) * reach, y: y + (y - fy) * reach, turn };
}

/** Draws the hand at the end of an arm. The thumb points towards the body, or up if the arm is raised. */
export function handOnArm(look: Look, { holds = false, free = restingArm } = {}): string {
  const [x, y] = free.at(-1)!;
  const { turn } = palmOf(free);
  return group(hand(look, holds), { x, y: y + 1, turn, flip: turn > -20 });
}

/** Body without clothes. The arms are separate, because they are drawn over dresses but under sleeves. */
export function bareBody(look: Look, [other, free] = defaultArms, palm = ''): { body: string; arms: string } {
  const shade = mix(look.skin, '#e8836f', 0.5);
  const shape = mirroredOutline(look.man ? mansTrunk : trunk);
  return {
    body:
      drawEach(legs, (joints, i) => leg(look, joints, footPlacements[i]!)) +
      path(shape, look.skin, outline(look, 3)) +
      path(shape, look.skin) +
      path('M-16 50H16V80Q2 90 -16 69Z', withAlpha(shade, 0.75)) +
      line('M-42 106Q-22 112 -9 107M42 106Q22 112 9 107', withAlpha(shade, 0.8), 1.6) +
      path(mirroredOutline(slip), '#fff1ec'),
    arms:
      arm(look, free!) +
      palm +
      arm(look, other!) +
      (other === hipArm
        ? ellipse(-34, 255, 19, 10, radialGradient('#4a274048', '#4a274000')) +
          group(hand(look), { x: -58, y: 233, turn: -56, scale: 0.96 })
        : group(handOnArm(look, { free: across(other!) }), { flip: true })),
  };
}
