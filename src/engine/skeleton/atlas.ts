import type { Texture } from 'pixi.js';

/** Picture on an atlas page. Sizes are in pixels of the page. */
export interface AtlasRegion {
  readonly name: string;
  readonly page: AtlasPage;
  readonly x: number;
  readonly y: number;
  /** Size of the trimmed picture before its rotation for the atlas. */
  readonly width: number;
  readonly height: number;
  /** Whether the picture is stored rotated by 90 degrees, with its top on the left. */
  readonly turned: boolean;
  /** Size of the picture with its transparent margins, and offset of the trimmed region from its top left corner. */
  readonly fullWidth: number;
  readonly fullHeight: number;
  readonly left: number;
  readonly top: number;
}

export interface AtlasPage {
  readonly name: string;
  readonly width: number;
  readonly height: number;
  /** Null until the picture has loaded. */
  texture: Texture | null;
}

export interface SkeletonAtlas {
  readonly pages: readonly AtlasPage[];
  readonly regions: ReadonlyMap<string, AtlasRegion>;
}

const pair = (text: string | undefined): [number, number] | null => {
  const [x, y] = (text ?? '').split(',').map(Number);
  return Number.isFinite(x) && Number.isFinite(y) ? [x!, y!] : null;
};

/** Parses atlas text: for each page the name of its picture, then its regions with their positions and sizes. */
export function readAtlas(text: string): SkeletonAtlas {
  const pages: AtlasPage[] = [];
  const regions = new Map<string, AtlasRegion>();
  for (const block of text.split(/\r?\n[ \t]*(?:\r?\n)+/)) {
    const entries: { name: string; values: Map<string, string> }[] = [];
    for (const line of block.split(/\r?\n/)) {
      if (!line.trim()) continue;
      const colon = line.indexOf(':');
      if (colon < 0) entries.push({ name: line.trim(), values: new Map() });
      else entries.at(-1)?.values.set(line.slice(0, colon).trim(), line.slice(colon + 1).trim());
    }
    const [head, ...rest] = entries;
    if (!head) continue;
    const size = pair(head.values.get('size'));
    if (!size || size[0] <= 0 || size[1] <= 0) throw new Error(`atlas page ${head.name} has no size`);
    const page: AtlasPage = { name: head.name, width: size[0], height: size[1], texture: null };
    pages.push(page);
    for (const { name, values } of rest) regions.set(name, region(name, values, page));
  }
  return { pages, regions };
}

function region(name: string, values: ReadonlyMap<string, string>, page: AtlasPage): AtlasRegion {
  const [xy, size] = [pair(values.get('xy')), pair(values.get('size'))];
  if (!xy || !size) throw new Error(`atlas region ${name} has no position or size`);
  const [fullWidth, fullHeight] = pair(values.get('orig')) ?? size;
  const [left, below] = pair(values.get('offset')) ?? [0, 0];
  const turned = values.get('rotate') === 'true' || values.get('rotate') === '90';
  const [width, height] = size;
  const [across, down] = turned ? [height, width] : size;
  if (xy[0] < 0 || xy[1] < 0 || xy[0] + across > page.width || xy[1] + down > page.height) {
    throw new Error(`atlas region ${name} is outside of its page`);
  }
  const top = fullHeight - below - height;
  return { name, page, x: xy[0], y: xy[1], width, height, turned, fullWidth, fullHeight, left, top };
}

/** Converts a point of the untrimmed picture (`s`, `t`: 0 to 1 from top left) to texture coordinates of its page. */
export function writePageUv(region: AtlasRegion, s: number, t: number, out: Float32Array, at: number): void {
  const { page } = region;
  const x = s * region.fullWidth - region.left;
  const y = t * region.fullHeight - region.top;
  out[at] = (region.x + (region.turned ? y : x)) / page.width;
  out[at + 1] = (region.y + (region.turned ? region.width - x : y)) / page.height;
}
