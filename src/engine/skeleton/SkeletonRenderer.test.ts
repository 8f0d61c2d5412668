import { type Mesh, type MeshGeometry, Texture, TextureSource } from 'pixi.js';
import { describe, expect, it } from 'vitest';
import { createPose } from './fixture';
import type { SkeletonJson } from './format';
import { SkeletonRenderer } from './SkeletonRenderer';

const slot = (name: string, more = {}) => ({ name, bone: 'root', attachment: 'a', ...more });

/** Draws the slots. Each shows a square of 10 x 10 around the origin, unless `attachments` defines something else. */
function draw(slots: SkeletonJson['slots'], attachments = {}) {
  const squares = Object.fromEntries(slots!.map(({ name }) => [name, { a: {} }]));
  const pose = createPose({ bones: [{ name: 'root' }], slots, skins: { default: { ...squares, ...attachments } } }, [
    'a',
  ]);
  for (const { attachment } of pose.rig.slots) {
    if (attachment?.kind === 'drawn') {
      attachment.region.page.texture = new Texture({ source: new TextureSource({ width: 100, height: 100 }) });
    }
  }
  const renderer = new SkeletonRenderer();
  const meshes = () => (renderer.view.children as Mesh<MeshGeometry>[]).filter((mesh) => mesh.visible);
  renderer.draw(pose);
  return { pose, renderer, meshes };
}

describe('SkeletonRenderer', () => {
  it('draws consecutive slots of the same look with one mesh', () => {
    const { meshes } = draw([slot('1'), slot('2'), slot('3', { color: 'ff000080' }), slot('4', { blend: 'additive' })]);
    const seen = meshes().map((mesh) => [mesh.geometry.indices.length / 3, mesh.tint, mesh.blendMode]);
    expect(seen).toEqual([
      [4, 0xffffff, 'inherit'],
      [2, 0xff0000, 'inherit'],
      [2, 0xffffff, 'add'],
    ]);
    expect(meshes()[1]!.alpha).toBeCloseTo(0.5);
  });

  it('updates its meshes when bones or attachments change', () => {
    const { pose, renderer, meshes } = draw([slot('1'), slot('2')]);
    pose.findBone('root')!.x = 100;
    pose.findSlot('2')!.show(null);
    pose.update();
    renderer.draw(pose);
    expect([...meshes()[0]!.geometry.positions]).toEqual([95, -5, 95, 5, 105, 5, 105, -5]);
    pose.findSlot('1')!.alpha = 0;
    renderer.draw(pose);
    expect(meshes()).toEqual([]);
  });

  it('clips the slots between a clipping attachment and its end slot', () => {
    const half = { a: { type: 'clipping', end: '2', vertexCount: 4, vertices: [0, -9, 9, -9, 9, 9, 0, 9] } };
    const { renderer, pose, meshes } = draw([slot('0'), slot('clip'), slot('1'), slot('2'), slot('3')], { clip: half });
    const left = () => meshes().map(({ geometry }) => Math.min(...geometry.positions.filter((_, i) => i % 2 === 0)));
    expect(left()).toEqual([-5, 0, -5]);
    renderer.draw(pose);
    expect(left()).toEqual([-5, 0, -5]);
    pose.findSlot('clip')!.show(null);
    renderer.draw(pose);
    expect(left()).toEqual([-5]);
  });
});
