import type { ArmAngles } from '#assets/art/body';
import type { Expression, Look } from '#assets/art/head';
import type { BoneJson } from '#engine/skeleton/format';
import { AnimationBuilder, keys, pulse, swing } from './keys';

type Feeling = Pick<Look, 'expression' | 'lean'>;

interface Stance {
  readonly x?: number;
  readonly turn?: number;
}

/** Pose with the weight on one leg, by bone: an offset and a rotation in degrees. Skirts still hang straight. */
const stance: Readonly<Record<string, Stance>> = {
  hip: { x: 8, turn: 2.8 },
  chest: { turn: -5.4 },
  neck: { turn: 1.2 },
  head: { turn: 4 },
  arm_right: { turn: 3 },
  skirt_left: { turn: -2.4 },
  skirt_middle: { turn: -2.4 },
  skirt_right: { turn: -2.4 },
};

/** Moves a figure's bones from the upright pose, in which clothes are drawn, to the relaxed `stance`. */
export const applyStance = (bones: readonly BoneJson[]): BoneJson[] =>
  bones.map((bone) => {
    const { x = 0, turn = 0 } = stance[bone.name] ?? {};
    return { ...bone, x: (bone.x ?? 0) + x, rotation: (bone.rotation ?? 0) + turn };
  });

/** Creates an idle animation with breathing, shifts of weight, and blinks at the given times. Times are in seconds. */
export function createIdleAnimation(length: number, blinks: readonly number[]): AnimationBuilder {
  const breaths = Math.round(length / 3);
  const slow = Math.max(1, Math.round(length / 6));
  const motion = new AnimationBuilder()
    .bone('hip', 'translate', swing(length, slow, { x: 1.4, y: -2.6 }))
    .bone('hip', 'rotate', swing(length, slow, { angle: 0.6 }, 0.02))
    .bone('chest', 'rotate', swing(length, slow, { angle: -1 }, 0.06))
    .bone('chest', 'scale', pulse(length, breaths, { x: 0.009, y: 0.012 }, 0.1))
    .bone('neck', 'rotate', swing(length, slow, { angle: 0.7 }, 0.12))
    .bone('head', 'rotate', swing(length, slow, { angle: 1.5 }, 0.2))
    .bone('arm_right', 'rotate', swing(length, breaths, { angle: 0.9 }, 0.16))
    .bone('forearm_right', 'rotate', swing(length, breaths, { angle: 1.4 }, 0.24))
    .bone('hair_left', 'rotate', swing(length, breaths, { angle: 1.8 }, 0.3))
    .bone('hair_right', 'rotate', swing(length, breaths, { angle: 1.8 }, 0.36))
    .bone('hair_left_tip', 'rotate', swing(length, breaths, { angle: 4.4 }, 0.48))
    .bone('hair_right_tip', 'rotate', swing(length, breaths, { angle: 4.4 }, 0.54))
    .bone('skirt_left', 'rotate', swing(length, breaths, { angle: 0.8 }, 0.2))
    .bone('skirt_middle', 'rotate', swing(length, breaths, { angle: 0.9 }, 0.26))
    .bone('skirt_right', 'rotate', swing(length, breaths, { angle: 0.8 }, 0.32));
  const blinking = blinks.flatMap((at) => [
    [at, 'half'] as const,
    [at + 0.05, 'closed'] as const,
    [at + 0.13, 'half'] as const,
    [at + 0.19, null] as const,
  ]);
  return motion.show('eyelids', [[0, null], ...blinking]);
}

const LENGTH = 18;
/** Times in seconds at which the figure blinks. The face changes `CHANGE` seconds later, while the eyes are closed. */
const [LOOKS_ASIDE, LOOKS_BACK, SMILES, CALMS] = [5.2, 7.1, 12.4, 15.9] as const;
const CHANGE = 0.08;

/** Attachment that the `face` slot shows for each expression. `smile` is the default face. */
export const faceAttachments = { smile: 'face', gentle: 'gentle', happy: 'happy' } as const satisfies Record<
  Expression,
  string
>;

const nods = [
  [0, 0],
  [2.4, 1.4],
  [LOOKS_ASIDE, 0],
  [LOOKS_ASIDE + 0.5, -4.6],
  [LOOKS_BACK, -4],
  [LOOKS_BACK + 0.6, 0.6],
  [10, -0.8],
  [SMILES, 0],
  [SMILES + 0.5, 5],
  [14.6, 3.4],
  [CALMS + 0.6, 0],
  [LENGTH, 0],
] as const;

/** Adds a glance aside and a laugh to an idle animation. `expression` is the usual face, `lean` a tilt in degrees. */
export const addExpression = (
  motion: AnimationBuilder,
  { expression = 'smile', lean = 0 }: Partial<Feeling> = {},
): AnimationBuilder =>
  motion
    .show('face', [
      [0, faceAttachments[expression]],
      [LOOKS_ASIDE + CHANGE, 'aside'],
      [LOOKS_BACK + CHANGE, faceAttachments[expression]],
      [SMILES + CHANGE, 'happy'],
      [CALMS + CHANGE, faceAttachments[expression]],
    ])
    .bone('head', 'rotate', keys(nods.map(([time, angle]) => [time, { angle: angle - lean }] as const)));

/** Creates the idle animation of the player's figure: a glance aside, a hand that smooths the skirt, and a smile. */
export function createPlayerIdle(): AnimationBuilder {
  const motion = addExpression(
    createIdleAnimation(LENGTH, [1.4, 3.3, 3.62, LOOKS_ASIDE, LOOKS_BACK, 10.2, SMILES, CALMS, 16.6]),
  );
  const hand = [
    [0, 0, 0],
    [2.6, 0.8, 1.4],
    [7.9, 0, 0],
    [8.7, -5, -15],
    [9.4, -7, -5],
    [10, -4, -15],
    [10.8, -7, -5],
    [11.7, 0, 2],
    [14.6, 1.2, 3],
    [LENGTH, 0, 0],
  ] as const;
  return motion
    .bone('arm_right', 'rotate', keys(hand.map(([time, angle]) => [time, { angle }] as const)))
    .bone('forearm_right', 'rotate', keys(hand.map(([time, , angle]) => [time, { angle }] as const)));
}

/** Adds a raised right arm to an animation. The arm sways slightly. */
export function raiseArm(motion: AnimationBuilder, { arm, forearm }: ArmAngles): AnimationBuilder {
  return motion
    .bone('arm_right', 'rotate', around(arm, 0.8, 0))
    .bone('elbow_right', 'rotate', around(forearm / 2, 0.5, 0.1))
    .bone('forearm_right', 'rotate', around(forearm / 2, 0.5, 0.1));
}

/** Adds a raised right arm with a handheld item to an animation. The item stays upright and sways slightly. */
export const raiseHeldItem = (motion: AnimationBuilder, hold: ArmAngles): AnimationBuilder =>
  raiseArm(motion, hold).bone('held', 'rotate', around(-hold.arm - hold.forearm, 3, 0.3));

const around = (angle: number, sway: number, late: number) =>
  swing(LENGTH, 6, { angle: sway }, late).map((key) => ({ ...key, angle: Number(key.angle) + angle }));
