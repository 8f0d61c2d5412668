import type { Bone } from './Bone';
import type { Attachment, AttachmentPoints, SlotData } from './data';
import type { Rig } from './Rig';

/** Position in the draw order that shows one attachment, or none. */
export class Slot {
  attachment: Attachment | null = null;
  red = 1;
  green = 1;
  blue = 1;
  alpha = 1;
  /** Animated vertex offsets for the shape in `deformed`. Attachments with another shape ignore them. */
  deform: Float32Array | null = null;
  deformed: object | null = null;
  ownDeform = new Float32Array(0);

  constructor(
    readonly data: SlotData,
    readonly bone: Bone,
    /** Rig of the skeleton file that the slot comes from, with the slot's attachments and their bones. */
    readonly rig: Rig,
    readonly index: number,
    /** Draw weight, used while the figure wears parts such as clothes: slots with a lower weight are further back. */
    readonly weight: number,
  ) {
    this.rest();
  }

  rest(): void {
    [this.red, this.green, this.blue, this.alpha] = this.data.color;
    this.show(this.data.attachment);
    this.deformed = null;
  }

  show(name: string | null): void {
    this.attachment = (name !== null && this.rig.data.attachments[this.index]?.get(name)) || null;
  }

  /** Writes the positions of an attachment's vertices to `out`, from index `at` on, in the skeleton's coordinates. */
  place(points: AttachmentPoints, shape: object | null, out: Float32Array, at = 0): void {
    const { values, bones, count } = points;
    const deform = this.deform && this.deformed === shape && shape ? this.deform : null;
    if (!bones) {
      const { a, b, c, d, worldX, worldY } = this.bone;
      for (let i = 0, end = count * 2; i < end; i += 2) {
        const x = values[i]! + (deform ? deform[i]! : 0);
        const y = values[i + 1]! + (deform ? deform[i + 1]! : 0);
        out[at++] = a * x + b * y + worldX;
        out[at++] = c * x + d * y + worldY;
      }
      return;
    }
    const rigBones = this.rig.bones;
    for (let i = 0, entry = 0, v = 0, f = 0; i < count; i++) {
      let [x, y] = [0, 0];
      for (let left = bones[entry++]!; left > 0; left--, v += 3, f += 2) {
        const bone = rigBones[bones[entry++]!]!;
        const px = values[v]! + (deform ? deform[f]! : 0);
        const py = values[v + 1]! + (deform ? deform[f + 1]! : 0);
        const share = values[v + 2]!;
        x += (bone.a * px + bone.b * py + bone.worldX) * share;
        y += (bone.c * px + bone.d * py + bone.worldY) * share;
      }
      out[at++] = x;
      out[at++] = y;
    }
  }

  /** Number of values that animate these points: x and y for each vertex or, if weighted, for each of its bones. */
  static deformLength(points: AttachmentPoints): number {
    return points.bones ? (points.values.length / 3) * 2 : points.values.length;
  }
}
