import { describe, expect, it } from 'vitest';
import { readAtlas } from './atlas';
import type { Bone } from './Bone';
import { Clipper } from './clip';
import { createPose, packSkeleton, readTestSkeleton } from './fixture';
import type { AttachmentJson, Inherit, SkeletonJson } from './format';
import { inflate } from './inflate';
import { Pose } from './Pose';

const axes = ({ a, b, c, d }: Bone): number[] => [a, b, c, d].map((value) => Math.round(value * 1000) / 1000 + 0);
const origin = ({ worldX, worldY }: Bone): number[] =>
  [worldX, worldY].map((value) => Math.round(value * 100) / 100 + 0);

describe('bone', () => {
  // The parent bone is rotated by 90 degrees, twice as long and mirrored. Each row has the axes expected for the child.
  it.each<[Inherit, number[]]>([
    ['normal', [0, 1, 2, 0]],
    ['onlyTranslation', [1, 0, 0, 1]],
    ['noRotationOrReflection', [1, 0, 0, 2]],
    ['noScale', [0, 1, 1, 0]],
    ['noScaleOrReflection', [0, -1, 1, 0]],
  ])("inherits the parent bone's transform in the mode %s", (transform, expected) => {
    const parent = { name: 'parent', rotation: 90, scaleX: 2, scaleY: -1 };
    const pose = createPose({ bones: [parent, { name: 'child', parent: 'parent', x: 3, y: 1, transform }] });
    expect(axes(pose.findBone('child')!)).toEqual(expected);
    expect(origin(pose.findBone('child')!)).toEqual([1, 6]);
  });
});

describe('constraint', () => {
  const limb = (more: object, target: { x: number; y: number }): SkeletonJson => ({
    bones: [
      { name: 'root' },
      { name: 'upper', parent: 'root', length: 10, rotation: 30 },
      { name: 'lower', parent: 'upper', x: 10, length: 8, rotation: 10 },
      { name: 'hand', parent: 'lower', x: 8 },
      { name: 'goal', parent: 'root', ...target },
    ],
    ik: [{ name: 'reach', bones: ['upper', 'lower'], target: 'goal', ...more }],
  });

  it.each([
    ['to the left', { bendPositive: true }, 1],
    ['to the right', { bendPositive: false }, -1],
  ])('bends two bones %s until the tip reaches the target', (_, more, side) => {
    const pose = createPose(limb(more, { x: 5, y: 12 }));
    expect(origin(pose.findBone('hand')!)).toEqual([5, 12]);
    expect(Math.sign(pose.findBone('lower')!.placed.rotation)).toBe(side);
  });

  it('stretches bones to a distant target only if stretching is enabled', () => {
    expect(origin(createPose(limb({}, { x: 0, y: 40 })).findBone('hand')!)).toEqual([0, 18]);
    expect(origin(createPose(limb({ stretch: true }, { x: 0, y: 36 })).findBone('hand')!)).toEqual([0, 36]);
  });

  it('bends two bones to the target even if the first is scaled unevenly', () => {
    const json = limb({}, { x: 4, y: 13 });
    Object.assign(json.bones![1]!, { scaleX: 1.5, scaleY: 0.8 });
    expect(origin(createPose(json).findBone('hand')!)).toEqual([4, 13]);
  });

  it('moves and rotates a bone towards another bone by the mix factors', () => {
    const pose = createPose({
      bones: [{ name: 'lead', x: 10, rotation: 80 }, { name: 'follower' }, { name: 'tail', parent: 'follower', x: 1 }],
      transform: [
        { name: 'follow', bones: ['follower'], target: 'lead', x: 0, rotateMix: 0.5, translateMix: 0.5, scaleMix: 0 },
      ],
    });
    const follower = pose.findBone('follower')!;
    expect(origin(follower)).toEqual([5, 0]);
    expect(follower.placed.rotation).toBeCloseTo(40);
    expect(origin(pose.findBone('tail')!)).toEqual([5.77, 0.64]);
  });

  it('lines up bones along a path', () => {
    const vertices = [-1, 0, 0, 0, 1, 0, 9, 0, 10, 0, 11, 0];
    const pose = createPose({
      bones: [
        { name: 'root', y: 5 },
        { name: 'first', length: 4 },
        { name: 'second', length: 4 },
      ],
      slots: [{ name: 'way', bone: 'root', attachment: 'way' }],
      skins: [{ name: 'default', attachments: { way: { way: { type: 'path', vertexCount: 6, vertices } } } }],
      path: [{ name: 'walk', bones: ['first', 'second'], target: 'way', position: 0.2 }],
    });
    expect(origin(pose.findBone('first')!)).toEqual([2, 5]);
    expect(origin(pose.findBone('second')!)).toEqual([6, 5]);
  });
});

describe('animation', () => {
  const at = (time: number, json: SkeletonJson): Pose => {
    const pose = new Pose(readTestSkeleton(json, ['a', 'b']));
    pose.apply(pose.data.animations[0]!, time);
    pose.update();
    return pose;
  };
  const turning: SkeletonJson = {
    bones: [{ name: 'arm', rotation: 5, x: 1 }],
    animations: {
      wave: {
        bones: {
          arm: {
            rotate: [{ time: 1, angle: 170 }, { time: 2, angle: -170, curve: 'stepped' }, { time: 3 }],
            translate: [{ x: 10, curve: 0.5, c2: 0, c3: 0.5, c4: 1 }, { time: 1 }],
          },
        },
      },
    },
  };

  it.each([
    [0.5, 5],
    [1.5, 185],
    [2.9, -165],
    [9, 5],
  ])('rotates a bone the shorter way between keyframes: at %d s', (time, rotation) => {
    expect(((at(time, turning).findBone('arm')!.rotation % 360) + 360) % 360).toBeCloseTo((rotation + 360) % 360);
  });

  it('moves a bone along the Bézier curve between two keyframes', () => {
    const x = (time: number): number => at(time, turning).findBone('arm')!.x;
    // The bone moves from x = 11 to x = 1 along a symmetrical curve, which is slow at both ends.
    expect(x(0.5)).toBeCloseTo(6, 1);
    expect(x(0.2)).toBeGreaterThan(10);
    expect(x(0.2) + x(0.8)).toBeCloseTo(12, 1);
  });

  it('animates attachments, colours, mesh shapes and the draw order', () => {
    const triangles = [0, 1, 2];
    const mesh: AttachmentJson = {
      type: 'mesh',
      path: 'a',
      uvs: [0, 0, 1, 0, 1, 1],
      triangles,
      vertices: [0, 0, 1, 0, 1, 1],
    };
    const pose = at(0.5, {
      bones: [{ name: 'root' }],
      slots: [
        { name: 'one', bone: 'root', attachment: 'a' },
        { name: 'two', bone: 'root', color: '00000080' },
        { name: 'three', bone: 'root' },
      ],
      skins: { default: { one: { a: mesh, b: { type: 'linkedmesh', parent: 'a' } }, two: { b: {} } } },
      animations: {
        all: {
          slots: {
            two: { attachment: [{ name: 'b' }], color: [{ color: 'ff000000' }, { time: 1, color: 'ff0000ff' }] },
          },
          deform: { default: { one: { a: [{ vertices: [] }, { time: 1, offset: 2, vertices: [4] }] } } },
          drawOrder: [{ offsets: [{ slot: 'one', offset: 2 }] }],
        },
      },
    });
    expect(pose.drawOrder.map((slot) => slot.data.name)).toEqual(['two', 'three', 'one']);
    const [one, two] = pose.rig.slots as [Pose['rig']['slots'][0], Pose['rig']['slots'][0]];
    expect([two.attachment?.name, two.red, two.alpha]).toEqual(['b', 1, 0.5]);
    const shape = (): number[] => {
      if (one.attachment?.kind !== 'drawn') throw new Error('nothing is drawn');
      const out = new Float32Array(6);
      one.place(one.attachment.points, one.attachment.shape, out);
      return [...out];
    };
    expect(shape()).toEqual([0, 0, 3, 0, 1, 1]);
    one.show('b');
    expect(shape()).toEqual([0, 0, 3, 0, 1, 1]);
  });
});

describe('skeleton file', () => {
  it('finds rotated and trimmed regions on their atlas page', () => {
    const lines = ['', 'sk.png', 'size: 200, 100', 'tall', '  rotate: true', '  xy: 20, 10', '  size: 30, 40'];
    const { regions } = readAtlas([...lines, '  orig: 50, 60', '  offset: 5, 8'].join('\n'));
    const data = { skins: { default: { s: { tall: {} } } }, bones: [{ name: 'b' }], slots: [{ name: 's', bone: 'b' }] };
    expect(regions.get('tall')).toMatchObject({ left: 5, top: 12, turned: true });
    const pose = new Pose(readTestSkeleton(data, ['tall']));
    pose.rig.slots[0]!.show('tall');
    const attachment = pose.rig.slots[0]!.attachment;
    const uvs = attachment?.kind === 'drawn' ? [...attachment.uvs].map((uv) => Math.round(uv * 100)) : [];
    expect(uvs).toEqual([10, 30, 10, 20, 20, 20, 20, 30]);
  });

  it.each<[string, SkeletonJson]>([
    ['a bone whose parent is missing', { bones: [{ name: 'a', parent: 'b' }] }],
    ['a slot whose bone is missing', { slots: [{ name: 'a', bone: 'b' }] }],
    [
      'a mesh whose bone is missing',
      {
        bones: [{ name: 'b' }],
        slots: [{ name: 's', bone: 'b' }],
        skins: { default: { s: { a: { type: 'mesh', uvs: [0, 0], triangles: [], vertices: [1, 7, 0, 0, 1] } } } },
      },
    ],
    [
      'a fractional number of bones for a vertex',
      {
        bones: [{ name: 'b' }],
        slots: [{ name: 's', bone: 'b' }],
        skins: { default: { s: { a: { type: 'clipping', vertexCount: 1, vertices: [0.5, 0, 0, 0, 1] } } } },
      },
    ],
    [
      'triangles whose vertices are missing',
      {
        bones: [{ name: 'b' }],
        slots: [{ name: 's', bone: 'b' }],
        skins: { default: { s: { a: { type: 'mesh', uvs: [0, 0], triangles: [0, 0, 1], vertices: [0, 0] } } } },
      },
    ],
  ])('rejects skeleton files with %s', (_, json) => {
    expect(() => readTestSkeleton(json, ['a'])).toThrow();
  });

  it('throws if decompressed skeleton data exceeds the size limit', () => {
    const packed = packSkeleton({ name: 'x'.repeat(200_000) });
    expect(inflate(packed, 300_000).length).toBeGreaterThan(200_000);
    expect(() => inflate(packed, 100_000)).toThrow('100000');
  });
});

describe('Clipper', () => {
  it('clips triangles and their texture coordinates to a concave polygon', () => {
    // Square with sides of 10 and a notch in the middle of its upper side
    const clipper = new Clipper(new Float32Array([0, 0, 10, 0, 10, 10, 6, 10, 6, 4, 4, 4, 4, 10, 0, 10]));
    const square = new Float32Array([-5, -5, 15, -5, 15, 15, -5, 15]);
    const { corners, triangles } = clipper.cut(square, square, new Uint32Array([0, 1, 2, 2, 3, 0]));
    let area = 0;
    for (let i = 0; i < triangles.length; i += 3) {
      const [a, b, c] = [triangles[i]! * 4, triangles[i + 1]! * 4, triangles[i + 2]! * 4];
      const cross =
        (corners[b]! - corners[a]!) * (corners[c + 1]! - corners[a + 1]!) -
        (corners[b + 1]! - corners[a + 1]!) * (corners[c]! - corners[a]!);
      area += Math.abs(cross) / 2;
    }
    expect(area).toBeCloseTo(88);
    for (let i = 0; i < corners.length; i += 4) expect(corners[i + 2]).toBeCloseTo(corners[i]!);
  });
});
