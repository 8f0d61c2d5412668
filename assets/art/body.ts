import { type Joint, limb, mirrored, type Point } from './curves';
import type { Look } from './head';
import { ellipse, fade, group, line, mix, type Placement, path, radial, stroke, vertical } from './svg';

/** Her measures in head units: the chin is at y 62, her feet stand on y 730. Whatever is worn is cut from them. */

/** Hangs beside her. */
export const restingArm: readonly Joint[] = [
  [57, 112, 14],
  [73, 152, 13],
  [84, 204, 10.5],
  [93, 248, 9],
  [102, 288, 6.5],
];

/** How her free arm is held: degrees from where it hangs, upwards and away from her. */
export interface Hold {
  readonly arm: number;
  readonly forearm: number;
}
const [SHOULDER, , ELBOW] = restingArm as readonly [Joint, Joint, Joint];

const turned = ([x, y, r]: Joint, [cx, cy]: Joint, degrees: number): Joint => {
  const [cos, sin] = [Math.cos((-degrees * Math.PI) / 180), Math.sin((-degrees * Math.PI) / 180)];
  return [cx + (x - cx) * cos - (y - cy) * sin, cy + (x - cx) * sin + (y - cy) * cos, r];
};

/** The same arm, held up. */
export const heldArm = ({ arm: up, forearm }: Hold): readonly Joint[] =>
  restingArm.map((joint, i) => turned(i > 2 ? turned(joint, ELBOW, forearm) : joint, SHOULDER, up));

/** Rests on her hip. */
export const hipArm: readonly Joint[] = [
  [-57, 112, 14],
  [-78, 152, 13],
  [-97, 196, 11],
  [-82, 229, 9],
  [-58, 246, 7],
];
export type Arms = readonly (readonly Joint[])[];
export const arms: Arms = [hipArm, restingArm];
/** On a hanger both sleeves hang. */
export const hangingArms: Arms = [restingArm.map(([x, y, r]): Joint => [-x, y, r]), restingArm];

/** Her weight is on the first; the other one is bent a little. */
export const legs: readonly (readonly Joint[])[] = [
  [
    [27, 296, 32],
    [27, 376, 28],
    [24, 462, 20.5],
    [24, 508, 18.5],
    [24, 556, 19],
    [22, 626, 12.5],
    [21, 690, 8.5],
  ],
  [
    [-27, 296, 32],
    [-29, 376, 28],
    [-31, 462, 20.5],
    [-34, 508, 18.5],
    [-36, 556, 19],
    [-35, 626, 12.5],
    [-34, 690, 8.5],
  ],
];
/** Where the ankles are; one foot is turned out. */
export const feet: readonly Placement[] = [
  { x: 21, y: 686, turn: -3 },
  { x: -34, y: 686, turn: 17 },
];

export const WAIST = 212;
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
/** From her chest down, with both legs in it. */
const below: readonly Point[] = [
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
  [54, 560],
  [48, 626],
  [43, 690],
  [42, 740],
];

/** Half of what cloth needs at that height. */
export function girth(y: number): number {
  const next = below.findIndex((point) => point[1] >= y);
  const [to, from] = [below[next] ?? below.at(-1)!, below[next - 1] ?? below[0]!];
  const way = to[1] === from[1] ? 0 : Math.min(1, (y - from[1]) / (to[1] - from[1]));
  return from[0] + (to[0] - from[0]) * way;
}

const slip: readonly Point[] = [
  [46, 134],
  [54, 150],
  [51, 172],
  [42, 194],
  [37, 214],
  [42, 240],
  [54, 276],
  [58, 306],
  [60, 372],
];

const skinShade = (look: Look): string => mix(look.skin, '#e8836f', 0.5);

/** One outline around all parts, so that nothing shows where they meet. */
const joined = (shapes: readonly string[], skin: string, edge: string): string =>
  shapes.map((d) => path(d, skin, edge)).join('') + shapes.map((d) => path(d, skin)).join('');

const finger = (...joints: Joint[]): string => limb(joints);
const palm = 'M-6 -8C-9 5 -9.4 11 -7.6 17Q0 20.6 8 16.6C8.8 9 8 3 6 -8Z';
const thumb = finger([5, 3, 3.8], [10.6, 11, 3.1], [12, 19, 1.8]);
const fingers = [
  [6, 25],
  [2.2, 29],
  [-5.4, 25],
  [-1.8, 29],
].map(([x = 0, y = 0]) => finger([x * 0.9, 12, 2.9], [x, 20, 2.7], [x * 0.8 + 0.6, y, 1.6]));

export const hand = (look: Look): string => {
  const edge = stroke(fade(skinShade(look), 0.8), 1.4);
  return path(palm, look.skin, edge) + joined([thumb, ...fingers], look.skin, edge) + path(palm, look.skin);
};

function arm(look: Look, joints: readonly Joint[], wrist: Placement): string {
  const edge = stroke(fade(skinShade(look), 0.8), 1.4);
  const shape = limb(joints);
  return path(shape, look.skin, edge) + group(hand(look), wrist) + path(shape, look.skin);
}

function leg(look: Look, joints: readonly Joint[], foot: Placement): string {
  const shade = skinShade(look);
  const edge = stroke(fade(shade, 0.8), 1.4);
  const shape = limb(joints);
  const [x = 0, y = 0] = joints[3] ?? [];
  const tint = vertical(look.skin, mix(look.skin, shade, 0.3));
  return (
    path(shape, tint, edge) +
    group(path('M-9 -4C-10 16 -15 26 -13 34Q0 42 13 34C15 26 10 16 9 -4Z', look.skin, edge), foot) +
    path(shape, tint) +
    ellipse(x, y - 4, 17, 17, radial('#ff9d9034', '#ff9d9000')) +
    line(`M${x - 8} ${y + 6}Q${x} ${y + 11} ${x + 8} ${y + 6}`, fade(shade, 0.28), 1.6)
  );
}

/** The middle of her free hand, and which way it hangs. */
export function palmOf(joints: readonly Joint[]): { readonly x: number; readonly y: number; readonly turn: number } {
  const [[fx, fy], [x, y]] = [joints.at(-2)!, joints.at(-1)!];
  const turn = (Math.atan2(y - fy, x - fx) * 180) / Math.PI - 90;
  const reach = 15 / Math.hypot(x - fx, y - fy);
  return { x: x + (x - fx) * reach, y: y + (y - fy) * reach, turn };
}

/** Her trunk and legs, and her arms, which lie over what she wears. */
export function bareBody(look: Look, free: readonly Joint[] = restingArm): { body: string; arms: string } {
  const [x, y] = free.at(-1)!;
  const shade = skinShade(look);
  return {
    body:
      legs.map((joints, i) => leg(look, joints, feet[i]!)).join('') +
      path(mirrored(trunk), look.skin) +
      path('M-16 50Q0 76 16 50V64Q0 94 -16 66Z', fade(shade, 0.75)) +
      line('M-42 106Q-22 112 -9 107M42 106Q22 112 9 107', fade(shade, 0.8), 1.6) +
      // A plain white slip, under whatever is worn
      path(mirrored(slip), vertical('#ffffff', '#f6ebe4'), stroke('#e6d3c6', 1.4)),
    arms:
      arm(look, free, { x, y: y + 1, turn: palmOf(free).turn }) +
      arm(look, hipArm, { x: -56, y: 246, turn: -62, scale: 0.92 }),
  };
}
