import { eyelids, headParts, type Look } from '#assets/art/head';
import { smallBody } from '#assets/art/smallBody';
import { ellipse, group } from '#assets/art/svg';
import type { AttachmentJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import { encodeSkeleton, type SkeletonFiles } from './container';
import { AnimationBuilder, keys, pulse, swing } from './keys';
import { type DrawingFrame, drawPicture } from './pictures';
import { type BonePlacement, Rig } from './rig';

/**
 * Drawn area of the small figures. They are 160 pixels high with large heads and face to the right, with their feet at
 * 0, 0.
 */
const frame: DrawingFrame = { x: -70, y: -190, width: 140, height: 200 };
const scale = 1.5;
const HEAD = { x: 1, y: -102, scale: 0.5 };

const places: readonly BonePlacement[] = [
  { name: 'root', from: [0, 0] },
  { name: 'hip', parent: 'root', from: [0, -28], to: [0, -70] },
  { name: 'head', parent: 'hip', from: [0, -72], to: [0, -150] },
  { name: 'leg_near', parent: 'hip', from: [-7, -28], to: [-7, 0] },
  { name: 'leg_far', parent: 'hip', from: [7, -28], to: [7, 0] },
  { name: 'arm_near', parent: 'hip', from: [-14.6, -65], to: [-22, -34] },
  { name: 'arm_far', parent: 'hip', from: [14.6, -65], to: [22, -34] },
];

interface Piece {
  readonly name: string;
  readonly bone: string;
  readonly body: string;
  readonly hidden?: true;
}

function pieces(look: Look, seed: string): readonly Piece[] {
  const { behind, face, before } = headParts(look);
  const { body, arm, leg } = smallBody(look, seed);
  const head = (drawing: string): string => group(drawing, HEAD);
  return [
    { name: 'shadow', bone: 'root', body: ellipse(0, 0, 30, 6, '#4a274038') },
    { name: 'behind', bone: 'head', body: head(behind) },
    { name: 'leg_far', bone: 'leg_far', body: leg(1) },
    { name: 'arm_far', bone: 'arm_far', body: arm(1) },
    { name: 'leg_near', bone: 'leg_near', body: leg(-1) },
    { name: 'body', bone: 'hip', body },
    { name: 'arm_near', bone: 'arm_near', body: arm(-1) },
    // Shift the face towards the walking direction.
    { name: 'face', bone: 'head', body: head(group(face, { x: 5 })) },
    { name: 'eyelids', bone: 'head', body: head(group(eyelids(look, true), { x: 5 })), hidden: true },
    { name: 'before', bone: 'head', body: head(before) },
  ];
}

type Turns = Readonly<
  Partial<Record<'head' | 'arm_near' | 'arm_far' | 'leg_near' | 'leg_far' | 'hip', readonly number[]>>
>;

const blink = (motion: AnimationBuilder, ...times: readonly number[]): AnimationBuilder =>
  motion.show('eyelids', [
    [0, null],
    ...times.flatMap(
      (at) =>
        [
          [at, 'eyelids'],
          [at + 0.13, null],
        ] as const,
    ),
  ]);

const stride = (length: number, reach: number): AnimationBuilder =>
  blink(
    new AnimationBuilder()
      .bone('leg_near', 'rotate', swing(length, 1, { angle: reach }))
      .bone('leg_far', 'rotate', swing(length, 1, { angle: -reach }))
      .bone('arm_near', 'rotate', swing(length, 1, { angle: -reach * 0.9 }))
      .bone('arm_far', 'rotate', swing(length, 1, { angle: reach * 0.9 }))
      .bone('hip', 'translate', swing(length, 2, { y: 2 }, 0.12))
      .bone('hip', 'rotate', swing(length, 1, { angle: 1.6 }))
      .bone('head', 'rotate', swing(length, 1, { angle: -2.2 }, 0.1)),
    length * 0.4,
  );

/**
 * Creates a looping animation. `turns` lists a few angles for each bone, which are spread evenly over `length` seconds.
 */
function createPoseLoop(length: number, turns: Turns): AnimationBuilder {
  const motion = blink(new AnimationBuilder(), length * 0.45).bone(
    'hip',
    'scale',
    pulse(length, 2, { x: 0.012, y: 0.012 }),
  );
  for (const [bone, angles] of Object.entries(turns)) {
    const round = [...angles, angles[0]!];
    motion.bone(bone, 'rotate', keys(round.map((angle, i) => [(i * length) / angles.length, { angle }] as const)));
  }
  return motion;
}

/** Animations of shop visitors, staff and story characters, by the names that design tables use. */
const motions: Readonly<Record<string, () => AnimationBuilder>> = {
  idle: () => createPoseLoop(2.6, { head: [0, 2.5, 0, -2], arm_near: [0, -3], arm_far: [0, 3] }),
  walk: () => stride(0.76, 27),
  move: () => stride(0.58, 32),
  // Eating: `chifan` while standing, `chifan01` and `chifan03` while sitting
  chifan: () => createPoseLoop(1.8, { arm_far: [30, 118, 112, 30], head: [0, -5, -3, 0] }),
  chifan01: () =>
    createPoseLoop(1.8, { arm_far: [30, 118, 112, 30], head: [0, -5, -3, 0], leg_near: [62], leg_far: [62] }),
  chifan03: () =>
    createPoseLoop(2.1, { arm_near: [34, 122, 116, 34], head: [0, -5, -3, 0], leg_near: [62], leg_far: [62] }),
  // Sitting (`zuo`), sleeping (`shuijiao`), looking at goods (`see`), choosing (`tiaoxuan`), waving (`zhaohu`)
  zuo: () => createPoseLoop(3, { leg_near: [64], leg_far: [64], head: [0, 3, 0, -3] }),
  shuijiao: () =>
    createPoseLoop(3.4, { leg_near: [64], leg_far: [64], head: [-13, -17], arm_near: [22], arm_far: [14] }),
  see: () => createPoseLoop(3, { head: [0, 6, 6, -5], arm_far: [0, 74, 80, 8] }),
  tiaoxuan: () => createPoseLoop(2.2, { arm_far: [58, 86, 60, 92], arm_near: [10, 40, 14], head: [-4, 3] }),
  zhaohu: () => createPoseLoop(1.2, { arm_far: [132, 158, 132, 158], head: [3, -2] }),
  // Emotions of story characters, and working (`gongzuo`)
  joy: () => createPoseLoop(1, { arm_near: [-128, -152, -128, -152], arm_far: [128, 152, 128, 152], head: [4, -4] }),
  anger: () =>
    createPoseLoop(0.8, { arm_far: [74, 96, 74, 96], arm_near: [-38], head: [-7, -3], leg_near: [0, 16, 0, 16] }),
  dejection: () => createPoseLoop(2, { head: [-4, -20, -22, -18], arm_near: [0, 8, 8], arm_far: [0, -8, -8] }),
  gongzuo: () => createPoseLoop(1.4, { arm_far: [62, 84], arm_near: [84, 58], head: [-5, -2] }),
};

export async function walkerSkeleton(look: Look, seed: string, page: string): Promise<SkeletonFiles> {
  const rig = new Rig(places, { x: 0, y: 0 });
  const parts = pieces(look, seed);
  const drawn = await Promise.all(parts.map(({ name, body }) => drawPicture(name, body, frame, scale)));
  const pictures = drawn.filter((picture) => picture !== null);
  const attachments: Record<string, Record<string, AttachmentJson>> = {};
  const slots: SlotJson[] = [];
  for (const picture of pictures) {
    const { name, bone, hidden } = parts.find((part) => part.name === picture.name)!;
    slots.push({ name, bone, ...(!hidden && { attachment: name }) });
    attachments[name] = { [name]: rig.region(picture, bone) };
  }
  const json: SkeletonJson = {
    skeleton: { spine: '3.8' },
    bones: rig.bones,
    slots,
    skins: [{ name: 'default', attachments }],
    animations: Object.fromEntries(Object.entries(motions).map(([name, make]) => [name, make().json])),
  };
  return encodeSkeleton(json, pictures, page);
}
