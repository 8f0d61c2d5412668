import type { Bone } from './Bone';
import type { PathConstraintData } from './data';
import type { Slot } from './Slot';

const radians = Math.PI / 180;
/** Number of straight segments that approximate one curve. */
const SEGMENTS = 16;

/** Lines up bones along the path attachment that a slot shows. */
export class PathConstraint {
  position = 0;
  spacing = 0;
  rotateMix = 0;
  translateMix = 0;
  readonly target: Slot;
  readonly moves: readonly Bone[];
  readonly needs: readonly Bone[];
  private readonly line = new Polyline();

  constructor(
    readonly data: PathConstraintData,
    bones: readonly Bone[],
    slots: readonly Slot[],
  ) {
    this.target = slots[data.target]!;
    this.moves = data.bones.map((index) => bones[index]!);
    const carriers = new Set([this.target.bone, ...this.moves]);
    for (const attachment of this.target.rig.data.attachments[this.target.index]?.values() ?? []) {
      if (attachment.kind !== 'path' || !attachment.points.bones) continue;
      const numbers = attachment.points.bones;
      for (let at = 0; at < numbers.length; at += numbers[at]! + 1) {
        for (let i = 1; i <= numbers[at]!; i++) carriers.add(this.target.rig.bones[numbers[at + i]!]!);
      }
    }
    this.needs = [...carriers];
    this.rest();
  }

  rest(): void {
    this.position = this.data.position;
    this.spacing = this.data.spacing;
    this.rotateMix = this.data.rotateMix;
    this.translateMix = this.data.translateMix;
  }

  update(): void {
    const path = this.target.attachment;
    if (path?.kind !== 'path' || (!this.rotateMix && !this.translateMix)) return;
    const { data, line, moves } = this;
    const knots = new Float32Array(path.points.count * 2);
    this.target.place(path.points, path, knots);
    line.follow(knots, path.closed);
    const places = this.places();
    for (const [index, bone] of moves.entries()) {
      const from = line.at(places[index]!);
      bone.worldX += (from.x - bone.worldX) * this.translateMix;
      bone.worldY += (from.y - bone.worldY) * this.translateMix;
      let aim = from.angle;
      if (data.rotateMode !== 'tangent') {
        const to = line.at(places[index + 1]!);
        const [dx, dy] = [to.x - bone.worldX, to.y - bone.worldY];
        if (dx || dy) aim = Math.atan2(dy, dx);
        const length = bone.data.length * Math.hypot(bone.a, bone.c);
        if (data.rotateMode === 'chainScale' && length > 1e-4) {
          const factor = 1 + (Math.hypot(dx, dy) / length - 1) * this.rotateMix;
          bone.a *= factor;
          bone.c *= factor;
        }
      }
      const turn = aim + data.rotation * radians - Math.atan2(bone.c, bone.a);
      turnBone(bone, (turn - Math.round(turn / (2 * Math.PI)) * 2 * Math.PI) * this.rotateMix);
      bone.readPlaced();
    }
  }

  /** Distances along the path to the start of each bone, and to the point where a further bone would start. */
  private places(): number[] {
    const { data, line, moves } = this;
    let place = this.position * (data.percentPosition ? line.length : 1);
    const places = [place];
    for (const bone of moves) {
      if (data.spacingMode === 'percent') place += this.spacing * line.length;
      else if (data.spacingMode === 'fixed') place += this.spacing;
      else place += Math.max(0, bone.data.length + this.spacing) * Math.hypot(bone.a, bone.c);
      places.push(place);
    }
    return places;
  }
}

function turnBone(bone: Bone, angle: number): void {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const { a, b, c, d } = bone;
  bone.a = cos * a - sin * c;
  bone.b = cos * b - sin * d;
  bone.c = sin * a + cos * c;
  bone.d = sin * b + cos * d;
}

/** Path of curves, approximated by straight segments, with the distance from its start at each point. */
class Polyline {
  private points: number[] = [];
  private reach: number[] = [];
  private isClosed = false;

  get length(): number {
    return this.reach.at(-1) ?? 0;
  }

  /** Approximates Bézier curves. `knots` lists each point of the path between its two handles, as x, y pairs. */
  follow(knots: Float32Array, closed: boolean): void {
    this.isClosed = closed;
    const count = Math.floor(knots.length / 6);
    this.points = [knots[2]!, knots[3]!];
    this.reach = [0];
    for (let knot = 0; knot < count - (closed ? 0 : 1); knot++) {
      const next = ((knot + 1) % count) * 6;
      const at = knot * 6;
      for (let piece = 1; piece <= SEGMENTS; piece++) {
        const t = piece / SEGMENTS;
        const [u, v] = [1 - t, t];
        const curve = (axis: number): number =>
          u * u * u * knots[at + 2 + axis]! +
          3 * u * u * v * knots[at + 4 + axis]! +
          3 * u * v * v * knots[next + axis]! +
          v * v * v * knots[next + 2 + axis]!;
        const [x, y] = [curve(0), curve(1)];
        const end = this.points.length;
        this.reach.push(this.length + Math.hypot(x - this.points[end - 2]!, y - this.points[end - 1]!));
        this.points.push(x, y);
      }
    }
  }

  /**
   * Position and direction at a distance from the start. Beyond its ends an open path goes straight on; a closed one
   * starts again.
   */
  at(distance: number): { x: number; y: number; angle: number } {
    const { points, reach, length } = this;
    if (this.isClosed && length > 0) distance -= Math.floor(distance / length) * length;
    let piece = reach.findIndex((end) => end > distance);
    if (piece < 1) piece = distance <= 0 ? 1 : reach.length - 1;
    const [x, y] = [points[piece * 2 - 2] ?? 0, points[piece * 2 - 1] ?? 0];
    const angle = Math.atan2((points[piece * 2 + 1] ?? y) - y, (points[piece * 2] ?? x) - x);
    const along = distance - (reach[piece - 1] ?? 0);
    return { x: x + Math.cos(angle) * along, y: y + Math.sin(angle) * along, angle };
  }
}
