import { describe, expect, it } from 'vitest';
import { readAtlas } from '#engine/skeleton/atlas';
import type { SkeletonData } from '#engine/skeleton/data';
import type { SkeletonFileJson, SkeletonJson } from '#engine/skeleton/format';
import { inflate } from '#engine/skeleton/inflate';
import { Pose } from '#engine/skeleton/Pose';
import { readSkeleton } from '#engine/skeleton/readSkeleton';
import { slotNames } from '#kit/figure/slotNames';
import { skeletonResource } from './resource';

async function read(path: string): Promise<SkeletonData> {
  const text = new TextDecoder().decode(inflate((await skeletonResource(path))!, 1e7));
  const [atlas = '', rest = ''] = text.split('@@@');
  const { order, json } = JSON.parse(rest) as SkeletonFileJson;
  return readSkeleton(json as SkeletonJson, readAtlas(atlas), order, (warning) => {
    throw new Error(warning);
  });
}

const clothes = slotNames.filter(Boolean).map((kind) => `dress/newClothes/${kind}1/sk.txt`);

describe('skeleton generator', () => {
  it.each([
    'effect/click/dianji_kuai.sk',
    'effect/daojukuang/daojukuang.sk',
    'effect/fireWorks/qdyh_1.sk',
    'effect/hongbao/hongbao_02.sk',
    'effect/itemRewardNew/gxhd_1.sk',
    'effect/itemRewardNew/gxhd_2.sk',
    'effect/loading/loading.sk',
    'effect/plot/openEye/zy.sk',
    'effect/plot/lanterns.sk',
    'effect/shengli/shengli.sk',
    'effect/shopper/101.sk',
    'spine/guide/dianji.sk',
    'dress/modelMale/1/1.sk',
  ])('creates a skeleton with slots and animations: %s', async (path) => {
    const { animations, slots } = await read(path);
    expect(slots.length).toBeGreaterThan(0);
    expect(animations.length).toBeGreaterThan(0);
    for (const { name, duration } of animations) expect(duration, name).toBeGreaterThan(0);
  });

  it('draws all kinds of clothes on one figure in the right order', async () => {
    const body = await read('dress/newModelFemale/sk.txt');
    const pose = new Pose(body);
    for (const path of clothes) pose.addPart(path, await read(path));
    const order = pose.drawOrder.map((slot) => slot.data.name);
    expect(order.filter((name) => !body.order!.has(name))).toEqual([]);
    expect(order.indexOf('train_behind')).toBeLessThan(order.indexOf('body'));
    expect(order.indexOf('coat_coat')).toBeGreaterThan(order.indexOf('top_torso'));
    // The left hand must stay on the hip during the whole animation.
    const idle = body.animations[0]!;
    for (let time = 0; time < idle.duration; time += 0.5) {
      pose.apply(idle, time);
      pose.update();
      const [arm, hip] = [pose.findBone('forearm_left')!, pose.findBone('hip_rest')!];
      expect(arm.worldX + arm.a * arm.data.length).toBeCloseTo(hip.worldX, 1);
      expect(arm.worldY + arm.c * arm.data.length).toBeCloseTo(hip.worldY, 1);
    }
    // The hairstyle must hide the default hair, and the dress must hide the chemise.
    for (const slot of ['own_hair_front', 'hidden_0_01', 'hidden_1_01'])
      expect(pose.findSlot(slot)!.attachment, slot).toBeNull();
  });

  it('changes the facial expression while a festive dress is worn', async () => {
    const pose = new Pose(await read('dress/newModelFemale/sk.txt'));
    const idle = pose.data.animations[0]!;
    const seen = () => {
      pose.apply(idle, 1);
      return pose.findSlot('face')!.attachment;
    };
    const calm = seen();
    const festive = 'dress/newClothes/506101/sk.txt';
    pose.addPart(festive, await read(festive));
    const happy = seen();
    expect(happy).not.toBeNull();
    expect(happy).not.toBe(calm);
    pose.removePart(festive);
    expect(seen()).toBe(calm);
  });

  it('raises a lantern equally high, no matter if the dress is put on before or after', async () => {
    const body = await read('dress/newModelFemale/sk.txt');
    const [lantern, gown] = ['dress/newClothes/511101/sk.txt', 'dress/newClothes/506104/sk.txt'];
    const elbows = [
      [lantern, gown],
      [gown, lantern],
    ].map(async (paths) => {
      const pose = new Pose(body);
      for (const path of paths) pose.addPart(path, await read(path));
      pose.apply(body.animations[0]!, 1);
      pose.update();
      return pose.findBone('hand_right')!.worldY;
    });
    const [first, second] = await Promise.all(elbows);
    expect(first).toBeCloseTo(second!);
    expect(first).toBeGreaterThan(480);
  });
});
