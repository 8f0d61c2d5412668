import type { BoneData } from './data';

const radians = Math.PI / 180;

/** Animated bone. Its pose is relative to the parent; y points up, angles are in degrees. */
export class Bone {
  x = 0;
  y = 0;
  rotation = 0;
  scaleX = 1;
  scaleY = 1;
  shearX = 0;
  shearY = 0;
  /** World transform, in the skeleton's coordinates: x axis (a, c), y axis (b, d) and origin. */
  a = 1;
  b = 0;
  c = 0;
  d = 1;
  worldX = 0;
  worldY = 0;
  /** Local pose that the world transform is computed from: the animated pose, unless a constraint changed it. */
  readonly placed = { x: 0, y: 0, rotation: 0, scaleX: 1, scaleY: 1, shearX: 0, shearY: 0 };

  constructor(
    readonly data: BoneData,
    readonly parent: Bone | null,
  ) {
    this.rest();
  }

  rest(): void {
    const { data } = this;
    this.x = data.x;
    this.y = data.y;
    this.rotation = data.rotation;
    this.scaleX = data.scaleX;
    this.scaleY = data.scaleY;
    this.shearX = data.shearX;
    this.shearY = data.shearY;
  }

  update(): void {
    this.place(this.x, this.y, this.rotation, this.scaleX, this.scaleY, this.shearX, this.shearY);
  }

  /** Computes the world transform from a local pose. Doesn't change the animated pose. */
  place(x: number, y: number, rotation: number, scaleX: number, scaleY: number, shearX: number, shearY: number): void {
    const { parent, placed } = this;
    placed.x = x;
    placed.y = y;
    placed.rotation = rotation;
    placed.scaleX = scaleX;
    placed.scaleY = scaleY;
    placed.shearX = shearX;
    placed.shearY = shearY;
    const across = (rotation + shearX) * radians;
    const cos = Math.cos(across);
    const sin = Math.sin(across);
    const isSquare = shearX === 0 && shearY === 0;
    const up = (rotation + 90 + shearY) * radians;
    const a = cos * scaleX;
    const c = sin * scaleX;
    const b = (isSquare ? -sin : Math.cos(up)) * scaleY;
    const d = (isSquare ? cos : Math.sin(up)) * scaleY;
    if (!parent) {
      this.a = a;
      this.b = b;
      this.c = c;
      this.d = d;
      this.worldX = x;
      this.worldY = y;
      return;
    }
    this.worldX = parent.a * x + parent.b * y + parent.worldX;
    this.worldY = parent.c * x + parent.d * y + parent.worldY;
    if (this.data.inherit === 'normal') {
      this.a = parent.a * a + parent.b * c;
      this.b = parent.a * b + parent.b * d;
      this.c = parent.c * a + parent.d * c;
      this.d = parent.c * b + parent.d * d;
    } else this.inheritPart(parent, a, b, c, d, rotation, scaleX, scaleY, shearX, shearY);
  }

  private inheritPart(
    parent: Bone,
    a: number,
    b: number,
    c: number,
    d: number,
    rotation: number,
    scaleX: number,
    scaleY: number,
    shearX: number,
    shearY: number,
  ): void {
    const { inherit } = this.data;
    const flip = parent.a * parent.d - parent.b * parent.c < 0 ? -1 : 1;
    if (inherit === 'onlyTranslation') {
      this.a = a;
      this.b = b;
      this.c = c;
      this.d = d;
    } else if (inherit === 'noRotationOrReflection') {
      // Inherit the scale along the parent's axes, but not its rotation.
      const length = Math.hypot(parent.a, parent.c);
      const wide = length;
      const high = length > 1e-5 ? Math.abs(parent.a * parent.d - parent.b * parent.c) / length : parentHeight(parent);
      const turn = length > 1e-5 ? Math.atan2(parent.c, parent.a) : Math.atan2(-parent.b, parent.d);
      const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
      const xx = wide * cos * cos + high * sin * sin;
      const xy = (wide - high) * sin * cos;
      const yy = wide * sin * sin + high * cos * cos;
      this.a = xx * a + xy * c;
      this.b = xx * b + xy * d;
      this.c = xy * a + yy * c;
      this.d = xy * b + yy * d;
    } else {
      // Inherit the parent's direction, but not its scale.
      const angle = rotation * radians;
      const dx = parent.a * Math.cos(angle) + parent.b * Math.sin(angle);
      const dy = parent.c * Math.cos(angle) + parent.d * Math.sin(angle);
      const length = Math.hypot(dx, dy) || 1;
      const [ux, uy] = [dx / length, dy / length];
      const side = inherit === 'noScale' ? flip : 1;
      const across = shearX * radians;
      const up = (90 + shearY) * radians;
      const [la, lc] = [Math.cos(across) * scaleX, Math.sin(across) * scaleX * side];
      const [lb, ld] = [Math.cos(up) * scaleY, Math.sin(up) * scaleY * side];
      this.a = ux * la - uy * lc;
      this.c = uy * la + ux * lc;
      this.b = ux * lb - uy * ld;
      this.d = uy * lb + ux * ld;
    }
  }

  /** Updates `placed`, the local pose, after a constraint has changed the world transform directly. */
  readPlaced(): void {
    const { parent, placed } = this;
    if (!parent) {
      placed.x = this.worldX;
      placed.y = this.worldY;
      readAxes(placed, this.a, this.b, this.c, this.d);
      return;
    }
    const inverse = 1 / (parent.a * parent.d - parent.b * parent.c || 1);
    const [ia, ib, ic, id] = [parent.d * inverse, -parent.b * inverse, -parent.c * inverse, parent.a * inverse];
    const [dx, dy] = [this.worldX - parent.worldX, this.worldY - parent.worldY];
    placed.x = ia * dx + ib * dy;
    placed.y = ic * dx + id * dy;
    readAxes(
      placed,
      ia * this.a + ib * this.c,
      ia * this.b + ib * this.d,
      ic * this.a + id * this.c,
      ic * this.b + id * this.d,
    );
  }
}

const parentHeight = (parent: Bone): number => Math.hypot(parent.b, parent.d);

function readAxes(placed: Bone['placed'], a: number, b: number, c: number, d: number): void {
  const across = Math.atan2(c, a) / radians;
  const up = Math.atan2(d, b) / radians;
  placed.rotation = across;
  placed.scaleX = Math.hypot(a, c);
  placed.scaleY = Math.hypot(b, d);
  placed.shearX = 0;
  placed.shearY = normalizeAngle(up - across - 90);
}

/** Returns the same angle between -180 and 180 degrees. */
export function normalizeAngle(degrees: number): number {
  return degrees - Math.round(degrees / 360) * 360;
}
