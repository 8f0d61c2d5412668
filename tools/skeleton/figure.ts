import { defaultArms, handOnArm, hipArm, restingArm } from '#assets/art/body';
import { chemise } from '#assets/art/clothes/chemise';
import type { Joint } from '#assets/art/curves';
import {
  bodyLayers,
  type FigureLayer,
  figureLayers,
  type LayerDrawings,
  MALE_BODY_SCALE,
  outfitLayers,
} from '#assets/art/figure';
import { eyelids, face, type Look, lookOf } from '#assets/art/head';
import { ellipse, radialGradient } from '#assets/art/svg';
import type { AttachmentJson, SkeletonJson, SlotJson } from '#engine/skeleton/format';
import type { ClothingSlot } from '#kit/figure/slotNames';
import { encodeSkeleton, type SkeletonFiles } from './container';
import { type AnimationBuilder, keys, swing } from './keys';
import { applyStance, createIdleAnimation, createPlayerIdle, faceAttachments } from './life';
import { type DrawingFrame, drawPicture, type Picture } from './pictures';
import { type BonePlacement, type BoneWeights, Rig, smoothStep } from './rig';
import { clothingKinds, layerSlotName } from './slots';

/** Area of the drawings of figures and clothes. The origin is between the cheeks, and the feet are at y 730. */
export const frame: DrawingFrame = { x: -280, y: -170, width: 580, height: 926 };
export const scale = 1.6;
const CELL = 34;

type Spot = readonly [x: number, y: number];
/** Positions of shoulder, elbow and wrist. */
const armJoints = (arm: readonly Joint[]): readonly [Spot, Spot, Spot] =>
  [arm[0]!, arm[2]!, arm.at(-1)!].map(([x, y]): Spot => [x, y]) as [Spot, Spot, Spot];
const rightArm = armJoints(restingArm);
const leftArm = armJoints(hipArm);

const bonePlaces: readonly BonePlacement[] = [
  { name: 'root', from: [0, 730] },
  { name: 'hip', parent: 'root', from: [0, 262], to: [0, 204] },
  { name: 'chest', parent: 'hip', from: [0, 204], to: [0, 96] },
  { name: 'neck', parent: 'chest', from: [0, 92], to: [0, 52] },
  { name: 'head', parent: 'neck', from: [0, 52], to: [0, -90] },
  { name: 'hair_left', parent: 'head', from: [-56, 0], to: [-74, 150] },
  { name: 'hair_right', parent: 'head', from: [56, 0], to: [74, 150] },
  { name: 'hair_left_tip', parent: 'hair_left', from: [-74, 150], to: [-74, 320] },
  { name: 'hair_right_tip', parent: 'hair_right', from: [74, 150], to: [74, 320] },
  { name: 'arm_right', parent: 'chest', from: rightArm[0], to: rightArm[1] },
  // The elbow bone turns half as far as the forearm, so that a bent elbow stays round.
  { name: 'elbow_right', parent: 'arm_right', from: rightArm[1] },
  { name: 'forearm_right', parent: 'elbow_right', from: rightArm[1], to: rightArm[2] },
  { name: 'hand_right', parent: 'forearm_right', from: rightArm[2], to: [108, 320] },
  { name: 'arm_left', parent: 'chest', from: leftArm[0], to: leftArm[1] },
  { name: 'forearm_left', parent: 'arm_left', from: leftArm[1], to: leftArm[2] },
  { name: 'hip_rest', parent: 'hip', from: leftArm[2] },
  { name: 'skirt_left', parent: 'hip', from: [-34, 250], to: [-78, 560] },
  { name: 'skirt_middle', parent: 'hip', from: [0, 250], to: [0, 560] },
  { name: 'skirt_right', parent: 'hip', from: [34, 250], to: [78, 560] },
];
const ground = { x: 0, y: 730 };
export const figureRig = new Rig(bonePlaces, ground);

// Bone weights: how much each bone moves a point of a layer

const spine = (y: number): BoneWeights => {
  const chest = smoothStep(250, 150, y);
  const neck = smoothStep(94, 66, y);
  const head = smoothStep(58, 44, y);
  return [
    ['hip', 1 - chest],
    ['chest', chest * (1 - neck)],
    ['neck', neck * (1 - head)],
    ['head', neck * head],
  ];
};

type WeightFunction = (x: number, y: number) => BoneWeights;

const scaled = (shares: BoneWeights, by: number): BoneWeights => shares.map(([bone, share]) => [bone, share * by]);

const legs = (y: number): BoneWeights => {
  const ground = smoothStep(290, 680, y);
  return [...scaled(spine(y), 1 - ground), ['root', ground]];
};

const skirt = (x: number, y: number): BoneWeights => {
  const free = smoothStep(236, 560, y);
  const side = Math.max(-1, Math.min(1, x / 70));
  return [
    ...scaled(spine(y), 1 - free),
    ['skirt_left', free * Math.max(0, -side)],
    ['skirt_middle', free * (1 - Math.abs(side))],
    ['skirt_right', free * Math.max(0, side)],
  ];
};

const hair = (x: number, y: number): BoneWeights => {
  const free = smoothStep(6, 190, y);
  const late = smoothStep(110, 270, y);
  const right = smoothStep(-34, 34, x);
  return [
    ['head', 1 - free],
    ['hair_left', free * (1 - right) * (1 - late)],
    ['hair_right', free * right * (1 - late)],
    ['hair_left_tip', free * (1 - right) * late],
    ['hair_right_tip', free * right * late],
  ];
};

function away([x, y]: Spot, [ax, ay]: Spot, [bx, by]: Spot): number {
  const way = ((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2);
  const along = Math.max(0, Math.min(1, way));
  return Math.hypot(x - ax - (bx - ax) * along, y - ay - (by - ay) * along);
}

/**
 * Returns the bone weights for arms or sleeves. The rotation of the elbow is spread over `bend` pixels up and down the
 * arm. Sleeves need a larger `bend` than arms: they are wide, and would look torn at a sharp elbow.
 */
const arm =
  (bend: number): WeightFunction =>
  (x, y) => {
    const [shoulder, elbow, wrist] = x > 0 ? rightArm : leftArm;
    const length = Math.hypot(elbow[0] - shoulder[0], elbow[1] - shoulder[1]);
    const down = ((x - shoulder[0]) * (elbow[0] - shoulder[0]) + (y - shoulder[1]) * (elbow[1] - shoulder[1])) / length;
    const free = smoothStep(-16, 26, down);
    if (x <= 0) {
      const lower = smoothStep(-11, 11, away([x, y], shoulder, elbow) - away([x, y], elbow, wrist));
      return [
        ['chest', 1 - free],
        ['arm_left', free * (1 - lower)],
        ['forearm_left', free * lower],
      ];
    }
    const turned = Math.max(-1, Math.min(1, pastElbow([x, y]) / bend));
    return [
      ['chest', 1 - free],
      ['arm_right', free * Math.max(0, -turned)],
      ['elbow_right', free * (1 - Math.abs(turned))],
      ['forearm_right', free * Math.max(0, turned)],
    ];
  };

/** Distance of a point from the right elbow along the forearm. Negative on the upper arm. */
function pastElbow([x, y]: Spot): number {
  const [shoulder, elbow, wrist] = rightArm;
  const way = Math.atan2(wrist[1] - shoulder[1], wrist[0] - shoulder[0]);
  return (x - elbow[0]) * Math.cos(way) + (y - elbow[1]) * Math.sin(way);
}

/** Bone weights for the parts of clothes behind the body, by kind of clothes. Kinds without an entry move like hair. */
export const weightsBehindBody: Readonly<Record<string, WeightFunction>> = {
  train: skirt,
  dress: skirt,
  bottom: skirt,
  shoes: (_, y) => legs(y),
};

const layerWeights: Record<FigureLayer, WeightFunction> = {
  behind: hair,
  body: (_, y) => legs(y),
  legwear: (_, y) => legs(y),
  shoes: (_, y) => legs(y),
  skirt,
  torso: (_, y) => spine(y),
  arms: arm(46),
  sleeves: arm(54),
  coat: (x, y) => skirt(x, y),
  neckwear: (x, y) => skirt(x, y),
  face: () => [['head', 1]],
  hair,
  hand: () => [['hand_right', 1]],
};

/** Creates the attachment that shows a layer of the body or of a garment. Most layers bend with several bones. */
export function layerAttachment(
  rig: Rig,
  picture: Picture,
  layer: FigureLayer,
  carrier = layerWeights[layer],
): AttachmentJson {
  if (layer === 'hand') return rig.region(picture, 'hand_right');
  if (layer === 'face') return rig.region(picture, 'head');
  // Arms need a finer mesh, since an elbow bends within a few pixels.
  return rig.mesh(picture, carrier, layer === 'arms' || layer === 'sleeves' ? CELL / 3 : CELL);
}

/** Body slots that clothes hide, by kind of clothes. For example, a hairstyle hides the default hair. */
export const coveredSlots = {
  hair: ['own_hair_behind', 'own_hair_front'],
  dress: ['hidden_0_01', 'hidden_1_01'],
  top: ['hidden_0_01'],
  bottom: ['hidden_1_01'],
} as const satisfies Partial<Record<ClothingSlot, readonly string[]>>;
const [hairBehind, hairFront] = coveredSlots.hair;
/** Slot of the right hand, which is drawn either open or closed around a handheld item. */
export const RIGHT_HAND_SLOT = 'free_hand';

interface Layer {
  readonly slot: string;
  readonly name: string;
  readonly body: string | undefined;
  readonly layer: FigureLayer | 'shadow';
  readonly hidden?: true;
}

const shadow: Layer = {
  slot: 'shadow',
  name: 'shadow',
  body: ellipse(-4, 732, 108, 13, radialGradient('#4a274070', '#4a274048@55', '#4a274000')),
  layer: 'shadow',
};

/** Creates the skeleton of the player's body. The file also contains the draw order of all clothing slots. */
export function figureSkeleton(look: Look): Promise<SkeletonFiles> {
  const own = bodyLayers(look, '');
  const layers: readonly Layer[] = [
    shadow,
    { slot: hairBehind, name: hairBehind, body: own.behind, layer: 'behind' },
    { slot: 'body', name: 'body', body: own.body, layer: 'body' },
    { slot: 'hidden_1_01', name: 'hidden_1', body: chemise.skirt, layer: 'skirt' },
    { slot: 'hidden_0_01', name: 'hidden_0', body: chemise.top, layer: 'torso' },
    { slot: 'arms', name: 'arms', body: own.arms, layer: 'arms' },
    { slot: RIGHT_HAND_SLOT, name: 'hand_open', body: handOnArm(look), layer: 'hand' },
    { slot: RIGHT_HAND_SLOT, name: 'hand_closed', body: handOnArm(look, { holds: true }), layer: 'hand' },
    ...headLayers(look, own),
    { slot: 'face', name: 'aside', body: face(look, -5), layer: 'face' },
    ...(['gentle', 'happy'] as const).map(
      (expression): Layer => ({
        slot: 'face',
        name: faceAttachments[expression],
        body: face({ ...look, expression }),
        layer: 'face',
      }),
    ),
    { slot: hairFront, name: hairFront, body: own.hair, layer: 'hair' },
  ];
  const motion = createPlayerIdle();
  // Let the idle animation show the default hair, so that the hair returns when a hairstyle is taken off.
  for (const slot of coveredSlots.hair) motion.show(slot, [[0, slot]]);
  return assemble(figureRig, layers, { idle: motion }, 'sk.png', createDrawOrder());
}

/** Creates the skeleton of a dressed man. In a special pose, the arms rest on the torso and move with it. */
export function manSkeleton(seed: string, page: string): Promise<SkeletonFiles> {
  const look = lookOf(seed, true);
  const { pose = defaultArms } = look;
  const worn = outfitLayers(seed, true, pose);
  const held = worn.map(({ hand = '' }) => hand).join('');
  const own = bodyLayers(look, handOnArm(look, { holds: held !== '', free: pose[1] }), pose);
  const broad = figureLayers.slice(1, figureLayers.indexOf('face')).map((name): Layer => {
    const drawn = [own, ...worn].map((part) => part[name] ?? '').filter(Boolean);
    const body = (name === 'sleeves' ? drawn.slice(-1) : drawn).join('');
    const layer = look.pose && (name === 'arms' || name === 'sleeves') ? 'torso' : name;
    return { slot: name, name, body: `<g transform="scale(${MALE_BODY_SCALE} 1)">${body}</g>`, layer };
  });
  const layers: readonly Layer[] = [
    shadow,
    { slot: 'behind', name: 'behind', body: own.behind, layer: 'behind' },
    ...broad,
    ...headLayers(look, own),
    { slot: 'hair', name: 'hair', body: own.hair, layer: 'hair' },
    { slot: 'held', name: 'held', body: held, layer: 'torso' },
  ];
  const rig = new Rig(
    bonePlaces.map(({ from: [x, y], to, ...place }) => ({
      ...place,
      from: [x * MALE_BODY_SCALE, y],
      ...(to && { to: [to[0] * MALE_BODY_SCALE, to[1]] }),
    })),
    ground,
  );
  const nod = createIdleAnimation(LENGTH, BLINKS).bone(
    'neck',
    'rotate',
    keys([0, 5, 1, 6, 0, 0].map((angle, i) => [i * 0.4, { angle }] as const)),
  );
  const smile = createIdleAnimation(LENGTH, BLINKS)
    .show('eyelids', [[0, 'closed']])
    .bone('head', 'rotate', swing(LENGTH, 2, { angle: 4 }));
  const shy = createIdleAnimation(LENGTH, BLINKS).bone(
    'neck',
    'rotate',
    keys([
      [0, { angle: 7 }],
      [LENGTH, { angle: 7 }],
    ]),
  );
  return assemble(rig, layers, { idle: createIdleAnimation(LENGTH, BLINKS), smile, nod, shy }, page);
}

const LENGTH = 6;
const BLINKS = [1.15, 3.9, 4.25] as const;

const headLayers = (look: Look, own: LayerDrawings): readonly Layer[] => [
  { slot: 'face', name: 'face', body: own.face, layer: 'face' },
  { slot: 'eyelids', name: 'half', body: eyelids(look, false), layer: 'face', hidden: true },
  { slot: 'eyelids', name: 'closed', body: eyelids(look, true), layer: 'face', hidden: true },
];

async function assemble(
  rig: Rig,
  layers: readonly Layer[],
  motions: Readonly<Record<string, AnimationBuilder>>,
  page: string,
  order?: Record<string, number>,
): Promise<SkeletonFiles> {
  const pictures = await Promise.all(layers.map(({ name, body = '' }) => drawPicture(name, body, frame, scale)));
  const slots = new Map<string, SlotJson>();
  const attachments: Record<string, Record<string, AttachmentJson>> = {};
  for (const [i, { slot, name, layer, hidden }] of layers.entries()) {
    const picture = pictures[i];
    if (!picture) continue;
    (attachments[slot] ??= {})[name] =
      layer === 'shadow' ? rig.region(picture, 'root') : layerAttachment(rig, picture, layer);
    const bone = layer === 'face' ? 'head' : layer === 'hand' ? 'hand_right' : 'root';
    if (!slots.has(slot)) slots.set(slot, { name: slot, bone, ...(!hidden && { attachment: name }) });
  }
  const json: SkeletonJson = {
    skeleton: { spine: '3.8', width: frame.width, height: frame.height },
    bones: applyStance(rig.bones),
    slots: [...slots.values()],
    ik: [{ name: 'hand on hip', bones: ['arm_left', 'forearm_left'], target: 'hip_rest', bendPositive: true }],
    skins: [{ name: 'default', attachments }],
    animations: Object.fromEntries(Object.entries(motions).map(([name, motion]) => [name, motion.json])),
  };
  const drawn = pictures.filter((picture) => picture !== null);
  return encodeSkeleton(json, drawn, page, order);
}

/** Position of each body and clothing slot in the draw order, from back to front. */
export function createDrawOrder(): Record<string, number> {
  const own: Partial<Record<FigureLayer, readonly string[]>> = {
    behind: [hairBehind],
    body: ['body', 'hidden_1_01', 'hidden_0_01'],
    arms: ['arms', RIGHT_HAND_SLOT],
    face: ['face', 'eyelids'],
    hair: [hairFront],
  };
  const slots = figureLayers.flatMap((layer) => {
    const worn = clothingKinds.map((kind) => layerSlotName(kind, layer));
    // Behind the body, draw the outermost clothes first: they are farther from the viewer than the inner ones.
    return layer === 'behind' ? [...worn.reverse(), ...(own[layer] ?? [])] : [...(own[layer] ?? []), ...worn];
  });
  return Object.fromEntries(['shadow', ...slots].map((slot, index) => [slot, index + 1]));
}
