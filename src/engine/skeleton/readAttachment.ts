import { type AtlasRegion, type SkeletonAtlas, writePageUv } from './atlas';
import type { Attachment, AttachmentPoints, Rgba } from './data';
import type { AttachmentJson } from './format';

const SQUARE = new Uint16Array([0, 1, 2, 2, 3, 0]);

/** Parses RRGGBBAA, or RRGGBB for an opaque colour. */
export function readColor(text: unknown): Rgba {
  const part = (at: number): number => {
    const value = typeof text === 'string' && text.length >= at + 2 ? Number.parseInt(text.slice(at, at + 2), 16) : 255;
    return Number.isNaN(value) ? 1 : value / 255;
  };
  return [part(0), part(2), part(4), part(6)];
}

/** Data of the skeleton file that `readAttachment` needs, such as the atlas and the attachment's slot. */
export interface AttachmentContext {
  readonly slot: string;
  readonly name: string;
  readonly atlas: SkeletonAtlas;
  readonly boneCount: number;
  readonly slotIndex: (name: string) => number;
  /** Finds the attachment that provides the shape of a linked mesh. */
  readonly linked: (skin: string | undefined, name: string) => AttachmentJson | undefined;
}

export function readAttachment(json: AttachmentJson, place: AttachmentContext): Attachment {
  const name = json.name ?? place.name;
  switch (json.type ?? 'region') {
    case 'region': {
      const region = regionOf(json, name, place.atlas);
      const uvs = new Float32Array(8);
      const [left, top] = [region.left / region.fullWidth, region.top / region.fullHeight];
      const [right, bottom] = [left + region.width / region.fullWidth, top + region.height / region.fullHeight];
      const corners = [left, bottom, left, top, right, top, right, bottom];
      for (let i = 0; i < 8; i += 2) writePageUv(region, corners[i]!, corners[i + 1]!, uvs, i);
      const points = { count: 4, values: cornerPoints(json, region, corners), bones: null };
      const color = readColor(json.color);
      return { kind: 'drawn', name, color, region, uvs, triangles: SQUARE, points, shape: points };
    }
    case 'mesh':
    case 'linkedmesh': {
      const source = json.type === 'linkedmesh' ? place.linked(json.skin, json.parent ?? '') : json;
      if (!source?.uvs) throw new Error(`mesh ${name} has no texture coordinates`);
      const region = regionOf(json, name, place.atlas);
      const count = source.uvs.length / 2;
      const uvs = new Float32Array(count * 2);
      for (let i = 0; i < uvs.length; i += 2) writePageUv(region, source.uvs[i]!, source.uvs[i + 1]!, uvs, i);
      const triangles = new Uint16Array(source.triangles ?? []);
      if (triangles.length % 3 || triangles.some((corner) => corner >= count)) {
        throw new Error(`mesh ${name} has triangles with invalid vertex indexes`);
      }
      const points = readPoints(source.vertices, count, place.boneCount, name);
      // Deform keys of a mesh also apply to meshes linked to it, unless these set `deform` to false.
      const shape = json.type === 'linkedmesh' && json.deform === false ? points : source;
      return { kind: 'drawn', name, color: readColor(json.color), region, uvs, triangles, points, shape };
    }
    case 'clipping': {
      const points = readPoints(json.vertices, json.vertexCount ?? 0, place.boneCount, name);
      return { kind: 'clipping', name, points, end: json.end === undefined ? -1 : place.slotIndex(json.end) };
    }
    case 'path': {
      const points = readPoints(json.vertices, json.vertexCount ?? 0, place.boneCount, name);
      return { kind: 'path', name, points, closed: json.closed ?? false };
    }
    case 'boundingbox':
    case 'point':
      return { kind: 'mark', name };
    default:
      throw new Error(`attachment ${name} has an unknown type: ${json.type}`);
  }
}

function regionOf(json: AttachmentJson, name: string, atlas: SkeletonAtlas): AtlasRegion {
  const region = atlas.regions.get(json.path ?? name);
  if (!region) throw new Error(`the atlas has no region ${json.path ?? name}`);
  return region;
}

/** Corner positions of a picture whose centre is at `x`, `y`. */
function cornerPoints(json: AttachmentJson, region: AtlasRegion, corners: readonly number[]): Float32Array {
  const { x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1 } = json;
  const { width = region.fullWidth, height = region.fullHeight } = json;
  const [cos, sin] = [Math.cos((rotation * Math.PI) / 180), Math.sin((rotation * Math.PI) / 180)];
  const values = new Float32Array(8);
  for (let i = 0; i < 8; i += 2) {
    const px = (corners[i]! - 0.5) * width * scaleX;
    const py = (0.5 - corners[i + 1]!) * height * scaleY;
    values[i] = x + px * cos - py * sin;
    values[i + 1] = y + px * sin + py * cos;
  }
  return values;
}

const isIndex = (value: unknown, count: number): value is number =>
  Number.isInteger(value) && (value as number) >= 0 && (value as number) < count;

function readPoints(
  vertices: readonly number[] = [],
  count: number,
  boneCount: number,
  name: string,
): AttachmentPoints {
  if (vertices.length === count * 2) return { count, values: new Float32Array(vertices), bones: null };
  const bones: number[] = [];
  const values: number[] = [];
  let at = 0;
  for (let point = 0; point < count; point++) {
    const carriers = vertices[at++];
    if (!isIndex(carriers, boneCount + 1))
      throw new Error(`attachment ${name} has a vertex with an invalid bone count`);
    bones.push(carriers);
    for (let i = 0; i < carriers; i++, at += 4) {
      const bone = vertices[at];
      if (!isIndex(bone, boneCount)) throw new Error(`attachment ${name} refers to a bone that does not exist`);
      bones.push(bone);
      values.push(vertices[at + 1]!, vertices[at + 2]!, vertices[at + 3]!);
    }
  }
  if (at !== vertices.length)
    throw new Error(`attachment ${name} has too many or too few numbers for ${count} vertices: ${vertices.length}`);
  return { count, values: new Float32Array(values), bones: new Uint16Array(bones) };
}
