import type { Bone } from './Bone';
import type { IkConstraintData } from './data';

const radians = Math.PI / 180;

/** Inverse kinematics: rotates one bone towards a target, or bends two bones so that their tip reaches the target. */
export class IkConstraint {
  mix = 1;
  softness = 0;
  bend: 1 | -1 = 1;
  compress = false;
  stretch = false;
  readonly target: Bone;
  readonly moves: readonly Bone[];
  readonly needs: readonly Bone[];

  constructor(
    readonly data: IkConstraintData,
    bones: readonly Bone[],
  ) {
    this.target = bones[data.target]!;
    this.moves = data.bones.slice(0, 2).map((index) => bones[index]!);
    this.needs = [this.target, ...this.moves];
    this.rest();
  }

  rest(): void {
    this.mix = this.data.mix;
    this.softness = this.data.softness;
    this.bend = this.data.bend;
    this.compress = this.data.compress;
    this.stretch = this.data.stretch;
  }

  update(): void {
    const [first, second] = this.moves;
    if (!first || this.mix === 0) return;
    if (second && second.parent === first) this.reach(first, second);
    else this.point(first);
  }

  /** Position of the target in the coordinates of the bone's parent. */
  private targetInParent(bone: Bone): readonly [number, number] {
    const { parent } = bone;
    const { worldX, worldY } = this.target;
    if (!parent) return [worldX, worldY];
    const size = parent.a * parent.d - parent.b * parent.c || 1;
    const [x, y] = [worldX - parent.worldX, worldY - parent.worldY];
    return [(x * parent.d - y * parent.b) / size, (y * parent.a - x * parent.c) / size];
  }

  private point(bone: Bone): void {
    const { placed, data } = bone;
    const [tx, ty] = this.targetInParent(bone);
    const [x, y] = [tx - placed.x, ty - placed.y];
    const away = Math.hypot(x, y);
    const mirrored = placed.scaleX < 0 ? 180 : 0;
    const aim = Math.atan2(y, x) / radians + mirrored - placed.shearX;
    let { scaleX, scaleY } = placed;
    const length = data.length * Math.abs(scaleX);
    if (length > 1e-4 && ((this.compress && away < length) || (this.stretch && away > length))) {
      const factor = 1 + (away / length - 1) * this.mix;
      scaleX *= factor;
      if (this.data.uniform) scaleY *= factor;
    }
    this.turn(bone, aim, scaleX, scaleY);
  }

  private reach(upper: Bone, lower: Bone): void {
    const { placed } = upper;
    const low = lower.placed;
    const length = lower.data.length * low.scaleX;
    const [tx, ty] = this.targetInParent(upper);
    const [goalX, goalY] = [tx - placed.x, ty - placed.y];
    let { scaleX, scaleY } = placed;
    // Position of the lower bone's tip at this joint angle, if the upper bone starts at (0, 0) and isn't rotated.
    const tip = (angle: number): readonly [number, number] => [
      scaleX * (low.x + length * Math.cos(angle)),
      scaleY * (low.y + length * Math.sin(angle)),
    ];
    const far = (angle: number): number => Math.hypot(...tip(angle));
    const straight = Math.atan2(scaleY * low.y, scaleX * low.x);
    let away = Math.hypot(goalX, goalY);
    const longest = far(straight);
    if (this.softness > 0 && away > longest - this.softness) {
      // Straighten the limb gradually near its full length, so that the joint doesn't snap.
      const over = (away - (longest - this.softness)) / this.softness;
      away = Math.min(away, longest - this.softness * Math.exp(-over));
    } else if (this.stretch && away > longest && longest > 1e-4) {
      const factor = 1 + (away / longest - 1) * this.mix;
      scaleX *= factor;
      if (this.data.uniform) scaleY *= factor;
    }
    // Find the angle between the bones by binary search: the more the limb folds, the closer its tip gets to its start.
    let [open, folded] = [0, Math.PI];
    for (let step = 0; step < 26; step++) {
      const middle = (open + folded) / 2;
      if (far(straight + middle * this.bend) > away) open = middle;
      else folded = middle;
    }
    const angle = straight + ((open + folded) / 2) * this.bend;
    const [x, y] = tip(angle);
    this.turn(upper, (Math.atan2(goalY, goalX) - Math.atan2(y, x)) / radians, scaleX, scaleY);
    this.turn(lower, angle / radians - low.shearX, low.scaleX, low.scaleY);
  }

  private turn(bone: Bone, rotation: number, scaleX: number, scaleY: number): void {
    const { x, y, rotation: own, shearX, shearY } = bone.placed;
    const way = rotation - own;
    const turned = own + (way - Math.round(way / 360) * 360) * this.mix;
    bone.place(x, y, turned, scaleX, scaleY, shearX, shearY);
  }
}
