/*
 * Pulls bones towards a target bone, or adds the target's values to theirs. The mixes start from
 * the data through `rest` and can be overwritten before `update` reads them. `update` then takes
 * the moved bones in turn, working either on their local `placed` values or directly on their
 * matrix and world position. The target's values are read as they stand, so they must be current
 * by then.
 */
import { type Bone, normalizeAngle } from './Bone';
import type { TransformConstraintData } from './data';

const radians = Math.PI / 180;

/** Makes bones follow another bone's position, rotation, scale and shear, each with a mix factor from 0 to 1. */
export class TransformConstraint {
  rotateMix = 0;
  translateMix = 0;
  scaleMix = 0;
  shearMix = 0;
  readonly target: Bone;
  readonly moves: readonly Bone[];
  readonly needs: readonly Bone[];

  constructor(
    readonly data: TransformConstraintData,
    bones: readonly Bone[],
  ) {
    this.target = bones[data.target]!;
    this.moves = data.bones.map((index) => bones[index]!);
    this.needs = [this.target, ...this.moves];
    this.rest();
  }

  /**
   * Also called by the transform channel for times before the first keyframe, so that mixes set by
   * an earlier `put` don't linger.
   */
  rest(): void {
    this.rotateMix = this.data.rotateMix;
    this.translateMix = this.data.translateMix;
    this.scaleMix = this.data.scaleMix;
    this.shearMix = this.data.shearMix;
  }

  update(): void {
    if (!this.rotateMix && !this.translateMix && !this.scaleMix && !this.shearMix) return;
    for (const bone of this.moves) {
      if (this.data.local) this.moveLocal(bone);
      else this.moveInFigure(bone);
    }
  }

  private moveLocal(bone: Bone): void {
    const { data, rotateMix, translateMix, scaleMix, shearMix } = this;
    const { placed } = bone;
    const lead = this.target.placed;
    // Relative constraints add the target's values to those of the bone. Absolute constraints move the bone's values
    // towards those of the target.
    const follow = (own: number, value: number, share: number): number =>
      own + (data.relative ? value : value - own) * share;
    const turn = lead.rotation + data.rotation;
    // An absolute constraint normalizes the difference before mixing; a relative one mixes the
    // whole angle as it is.
    const rotation = placed.rotation + (data.relative ? turn : normalizeAngle(turn - placed.rotation)) * rotateMix;
    // With own 2, value 1.5 and mix 0.5, a relative constraint gives 2 * 1.25 = 2.5, an absolute
    // one 1.75.
    const scale = (own: number, value: number): number =>
      data.relative ? own * ((value - 1) * scaleMix + 1) : own + (value - own) * scaleMix;
    bone.place(
      follow(placed.x, lead.x + data.x, translateMix),
      follow(placed.y, lead.y + data.y, translateMix),
      rotation,
      scale(placed.scaleX, lead.scaleX + data.scaleX),
      scale(placed.scaleY, lead.scaleY + data.scaleY),
      placed.shearX,
      follow(placed.shearY, lead.shearY + data.shearY, shearMix),
    );
  }

  private moveInFigure(bone: Bone): void {
    const { data, target, rotateMix, translateMix, scaleMix, shearMix } = this;
    // A mirrored target bone reverses the direction of the angle offsets.
    const side = target.a * target.d - target.b * target.c > 0 ? 1 : -1;
    if (rotateMix) {
      const lead = Math.atan2(target.c, target.a) / radians + data.rotation * side;
      const own = Math.atan2(bone.c, bone.a) / radians;
      const turn = normalizeAngle(data.relative ? lead : lead - own) * rotateMix * radians;
      const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
      // Copy the matrix first, since each new entry needs old ones. The world position stays, so
      // the bone turns about its own origin.
      const { a, b, c, d } = bone;
      bone.a = cos * a - sin * c;
      bone.b = cos * b - sin * d;
      bone.c = sin * a + cos * c;
      bone.d = sin * b + cos * d;
    }
    if (translateMix) {
      // The offset runs along the target's axes, so it turns and scales with the target.
      const x = target.a * data.x + target.b * data.y + target.worldX;
      const y = target.c * data.x + target.d * data.y + target.worldY;
      bone.worldX += (data.relative ? x : x - bone.worldX) * translateMix;
      bone.worldY += (data.relative ? y : y - bone.worldY) * translateMix;
    }
    if (scaleMix) {
      // Returns a multiplier for an axis, not its new length: own 2, lead 3 and mix 0.5 give 2.5 /
      // 2 = 1.25. An absolute constraint leaves an axis of almost no length alone, which avoids a
      // division by zero.
      const factor = (own: number, lead: number): number =>
        data.relative ? (lead - 1) * scaleMix + 1 : own > 1e-5 ? (own + (lead - own) * scaleMix) / own : 1;
      const wide = factor(Math.hypot(bone.a, bone.c), Math.hypot(target.a, target.c) + data.scaleX);
      const high = factor(Math.hypot(bone.b, bone.d), Math.hypot(target.b, target.d) + data.scaleY);
      bone.a *= wide;
      bone.c *= wide;
      bone.b *= high;
      bone.d *= high;
    }
    if (shearMix) {
      // Deviation of the y axis from a right angle to the x axis, in degrees: 0 without shear.
      const angle = (b: Bone): number => (Math.atan2(b.d, b.b) - Math.atan2(b.c, b.a)) / radians - 90;
      const lead = normalizeAngle(angle(target)) + data.shearY * side;
      const change = data.relative ? lead : normalizeAngle(lead - angle(bone));
      // Turn only the y axis and keep its length, so that the rotation and scale mixed above
      // survive.
      const up = Math.atan2(bone.d, bone.b) + change * shearMix * radians;
      const length = Math.hypot(bone.b, bone.d);
      bone.b = Math.cos(up) * length;
      bone.d = Math.sin(up) * length;
    }
    // Has to come last, when the matrix and position are final.
    bone.readPlaced();
  }
}
