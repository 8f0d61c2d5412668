/*
 * Turns a posed skeleton into PixiJS meshes. `draw` walks the pose's draw order, gathers runs of
 * slots that can share a mesh into a `Layer`, and fills that layer when the run ends. Layers are
 * kept between calls and reused by position, so while the attachments stay the same and nothing is
 * clipped, only vertex positions are rewritten. Layers under a clipping attachment are rebuilt and
 * cut to its polygon on each draw. Bones must be up to date before `draw`, since slots are placed
 * with their current transforms.
 */
import { Container, Mesh, MeshGeometry, Texture } from 'pixi.js';
import { Clipper } from './clip';
import type { Blend, DrawnAttachment } from './data';
import type { Pose } from './Pose';
import type { Slot } from './Slot';

/** Mesh for consecutive slots with the same atlas page, colour and blend mode. */
class Layer {
  readonly mesh = new Mesh<MeshGeometry>({ geometry: new MeshGeometry({}), texture: Texture.EMPTY });
  readonly slots: Slot[] = [];
  /** Attachments that the geometry was built from. While they stay the same, only the vertex positions are updated. */
  private built: DrawnAttachment[] = [];
  private points = new Float32Array(0);
  clip: Clipper | null = null;
  /**
   * True while the geometry holds cut uvs and indices, which no longer match `points`. It forces a
   * rebuild even after the clip is gone.
   */
  private wasClipped = false;

  constructor() {
    this.mesh.geometry.batchMode = 'batch';
  }

  fill(texture: Texture, tint: number, alpha: number, blend: Blend): void {
    const { mesh } = this;
    if (mesh.texture !== texture) mesh.texture = texture;
    if (mesh.tint !== tint) mesh.tint = tint;
    if (mesh.alpha !== alpha) mesh.alpha = alpha;
    if (mesh.blendMode !== blend) mesh.blendMode = blend;
    mesh.visible = true;
    // Has to come before `cut`, which reads the uncut uvs and indices from the geometry and then
    // replaces them.
    if (!this.isSame()) this.build();
    let at = 0;
    for (const slot of this.slots) {
      const drawn = slot.attachment as DrawnAttachment;
      slot.place(drawn.points, drawn.shape, this.points, at);
      at += drawn.points.count * 2;
    }
    if (this.clip) this.cut(this.clip);
    else mesh.geometry.positions = this.points;
  }

  private isSame(): boolean {
    const { slots, built } = this;
    if (slots.length !== built.length || this.clip || this.wasClipped) return false;
    for (let i = 0; i < slots.length; i++) if (slots[i]!.attachment !== (built[i] as unknown)) return false;
    return true;
  }

  private build(): void {
    this.built = this.slots.map((slot) => slot.attachment as DrawnAttachment);
    const pointCount = this.built.reduce((sum, one) => sum + one.points.count, 0);
    const cornerCount = this.built.reduce((sum, one) => sum + one.triangles.length, 0);
    const uvs = new Float32Array(pointCount * 2);
    const triangles = new Uint32Array(cornerCount);
    let [point, corner] = [0, 0];
    // Each attachment counts its vertices from 0, so its indices are shifted by the points already
    // written. After an attachment with 4 points, index 2 of the next one becomes 6 and its uvs
    // start at element 8.
    for (const one of this.built) {
      uvs.set(one.uvs, point * 2);
      for (const index of one.triangles) triangles[corner++] = index + point;
      point += one.points.count;
    }
    this.points = new Float32Array(pointCount * 2);
    this.wasClipped = false;
    const { geometry } = this.mesh;
    geometry.positions = this.points;
    geometry.uvs = uvs;
    geometry.indices = triangles;
  }

  private cut(clip: Clipper): void {
    const { geometry } = this.mesh;
    const { corners, triangles } = clip.cut(this.points, geometry.uvs, geometry.indices as Uint32Array);
    const count = corners.length / 4;
    const positions = new Float32Array(count * 2);
    const uvs = new Float32Array(count * 2);
    for (let i = 0; i < count; i++) {
      positions.set([corners[i * 4]!, corners[i * 4 + 1]!], i * 2);
      uvs.set([corners[i * 4 + 2]!, corners[i * 4 + 3]!], i * 2);
    }
    geometry.positions = positions;
    geometry.uvs = uvs;
    geometry.indices = new Uint32Array(triangles);
    this.wasClipped = true;
    // If nothing is left inside the polygon, the mesh stays hidden until a later `fill` shows it
    // again.
    this.mesh.visible = count > 0;
  }

  destroy(): void {
    const { geometry } = this.mesh;
    this.mesh.destroy();
    geometry.destroy(true);
  }
}

/** Draws a pose with as few meshes as possible. */
export class SkeletonRenderer {
  readonly view = new Container();
  private readonly layers: Layer[] = [];

  constructor() {
    // The y axis of skeletons points up.
    this.view.scale.y = -1;
  }

  draw(pose: Pose): void {
    let used = 0;
    let layer: Layer | null = null;
    let [texture, tint, alpha, blend]: [Texture | null, number, number, Blend] = [null, 0, 0, 'inherit'];
    let clip: Clipper | null = null;
    let clipEnd: Slot | null = null;
    const finish = (): void => {
      if (layer && texture) layer.fill(texture, tint, alpha, blend);
      layer = null;
    };
    for (const slot of pose.drawOrder) {
      const { attachment } = slot;
      // While one clip is active, further clipping attachments are ignored. The open layer is
      // finished first, so that slots behind the clip stay uncut.
      if (attachment?.kind === 'clipping' && !clip) {
        finish();
        const polygon = new Float32Array(attachment.points.count * 2);
        slot.place(attachment.points, attachment, polygon);
        clip = new Clipper(polygon);
        clipEnd = slot.rig.slots[attachment.end] ?? null;
      } else if (attachment?.kind === 'drawn') {
        const { color, region } = attachment;
        const opacity = slot.alpha * color[3];
        // Slots that are fully transparent or have no page texture yet are skipped without ending
        // the current run.
        const page = opacity > 0 ? region.page.texture : null;
        if (page) {
          const dye = rgb(slot.red * color[0], slot.green * color[1], slot.blue * color[2]);
          if (!layer || page !== texture || dye !== tint || opacity !== alpha || slot.data.blend !== blend) {
            // Fills the previous layer with its own texture and colours, so it must run before
            // these variables are overwritten.
            finish();
            layer = this.layer(used++);
            layer.clip = clip;
            [texture, tint, alpha, blend] = [page, dye, opacity, slot.data.blend];
          }
          layer.slots.push(slot);
        }
      }
      // Checked after the slot is drawn, so the end slot itself is still clipped. If `clipEnd` is
      // null, the clip lasts to the end of the draw order.
      if (slot === clipEnd) {
        finish();
        clip = null;
        clipEnd = null;
      }
    }
    finish();
    for (let i = used; i < this.layers.length; i++) this.layers[i]!.mesh.visible = false;
  }

  clear(): void {
    for (const layer of this.layers) layer.destroy();
    this.layers.length = 0;
  }

  private layer(index: number): Layer {
    // `draw` asks for indices in ascending order, so a new layer lands exactly at `index` and
    // later layers are painted on top.
    let layer = this.layers[index];
    if (!layer) {
      layer = new Layer();
      this.layers.push(layer);
      this.view.addChild(layer.mesh);
    }
    layer.slots.length = 0;
    return layer;
  }
}

/**
 * Packs the channels as 0xRRGGBB, with values above 1 capped: (1, 0.5, 0) gives 255, 128, 0, which
 * is 0xff8000.
 */
const rgb = (red: number, green: number, blue: number): number =>
  (Math.round(Math.min(1, red) * 255) << 16) |
  (Math.round(Math.min(1, green) * 255) << 8) |
  Math.round(Math.min(1, blue) * 255);
