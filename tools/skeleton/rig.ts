import type { AttachmentJson, BoneJson } from '#engine/skeleton/format';
import { type DrawingFrame, hasPixelsIn, type Picture } from './pictures';

/** Bone in a drawing, from one joint to the next. In drawings, y points down; in skeletons, up from the ground. */
export interface BonePlacement {
  readonly name: string;
  readonly parent?: string;
  readonly from: readonly [x: number, y: number];
  readonly to?: readonly [x: number, y: number];
}

interface BonePosition {
  readonly x: number;
  readonly y: number;
  /** Rotation in radians. */
  readonly turn: number;
}

export type BoneWeights = readonly (readonly [bone: string, share: number])[];

export class Rig {
  readonly bones: BoneJson[] = [];
  private readonly positions = new Map<string, BonePosition>();

  constructor(
    places: readonly BonePlacement[],
    private readonly ground: { readonly x: number; readonly y: number },
  ) {
    for (const place of places) this.add(place);
  }

  /** Returns a copy, so that bones can be added without changing this rig. */
  copy(): Rig {
    const copy = new Rig([], this.ground);
    copy.bones.push(...this.bones);
    for (const [name, place] of this.positions) copy.positions.set(name, place);
    return copy;
  }

  add({ name, parent, from, to }: BonePlacement): void {
    const at = this.up(...from);
    const end = to && this.up(...to);
    const turn = end ? Math.atan2(end.y - at.y, end.x - at.x) : 0;
    this.positions.set(name, { ...at, turn });
    const local = parent === undefined ? { ...at, rotation: turn } : this.toLocal(parent, at, turn);
    const length = end ? Math.hypot(end.x - at.x, end.y - at.y) : 0;
    this.bones.push({ name, parent, length, x: local.x, y: local.y, rotation: (local.rotation * 180) / Math.PI });
  }

  up(x: number, y: number): { x: number; y: number } {
    return { x: x - this.ground.x, y: this.ground.y - y };
  }

  private toLocal(bone: string, at: { x: number; y: number }, turn: number) {
    const parent = this.positions.get(bone);
    if (!parent) throw new Error(`unknown bone "${bone}"`);
    const [cos, sin] = [Math.cos(parent.turn), Math.sin(parent.turn)];
    const [dx, dy] = [at.x - parent.x, at.y - parent.y];
    return { x: dx * cos + dy * sin, y: dy * cos - dx * sin, rotation: turn - parent.turn };
  }

  /** Creates the attachment for a picture that follows one bone without bending. */
  region(picture: Picture, bone: string): AttachmentJson {
    const middle = this.up(picture.x + picture.width / 2, picture.y + picture.height / 2);
    const { x, y, rotation } = this.toLocal(bone, middle, 0);
    return {
      x,
      y,
      rotation: (rotation * 180) / Math.PI,
      width: picture.width,
      height: picture.height,
      path: picture.name,
    };
  }

  /**
   * Creates the attachment for a picture that bends with several bones: a mesh with cells of about `cell` units.
   * `shares` returns the bone weights of a point.
   */
  mesh(picture: Picture, shares: (x: number, y: number) => BoneWeights, cell: number): AttachmentJson {
    const columns = Math.max(1, Math.round(picture.width / cell));
    const rows = Math.max(1, Math.round(picture.height / cell));
    const [width, height] = [picture.width / columns, picture.height / rows];
    const numbers = new Map<string, number>();
    const uvs: number[] = [];
    const vertices: number[] = [];
    const corner = (column: number, row: number): number => {
      const key = `${column} ${row}`;
      const known = numbers.get(key);
      if (known !== undefined) return known;
      const [x, y] = [picture.x + column * width, picture.y + row * height];
      uvs.push(column / columns, row / rows);
      vertices.push(...this.weighted(x, y, shares(x, y)));
      numbers.set(key, numbers.size);
      return numbers.size - 1;
    };
    const triangles: number[] = [];
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const frame: DrawingFrame = { x: picture.x + column * width, y: picture.y + row * height, width, height };
        if (!hasPixelsIn(picture, frame)) continue;
        const [a, b] = [corner(column, row), corner(column + 1, row)];
        const [c, d] = [corner(column + 1, row + 1), corner(column, row + 1)];
        triangles.push(a, b, c, c, d, a);
      }
    }
    const { name: path } = picture;
    return { type: 'mesh', path, uvs, triangles, vertices, hull: 0, width: picture.width, height: picture.height };
  }

  private weighted(x: number, y: number, shares: BoneWeights): number[] {
    const carriers = shares.filter(([, share]) => share > 0.004);
    const sum = carriers.reduce((total, [, share]) => total + share, 0);
    const entries = carriers.flatMap(([bone, share]) => {
      const local = this.toLocal(bone, this.up(x, y), 0);
      return [this.bones.findIndex((one) => one.name === bone), local.x, local.y, share / sum];
    });
    return [carriers.length, ...entries];
  }
}

/** Interpolates smoothly: returns 0 at `from`, 1 at `to`, and a value between 0 and 1 in between. */
export function smoothStep(from: number, to: number, value: number): number {
  const way = Math.max(0, Math.min(1, (value - from) / (to - from)));
  return way * way * (3 - 2 * way);
}
