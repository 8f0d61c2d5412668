import type { Texture } from 'pixi.js';
import { clock } from '../Clock';
import type { Making, Resource } from '../load/build';
import { loader } from '../load/Loader';
import { readAtlas } from './atlas';
import type { SkeletonData } from './data';
import type { ContainerJson, SkeletonJson } from './format';
import { inflate } from './inflate';
import { readSkeleton } from './readSkeleton';

const MOST_BYTES = 64 * 1024 * 1024;
const SEPARATOR = '@@@';

/** A skeleton with its pictures, shared by all figures that show it. The loader keeps it while somebody holds it. */
export class SkeletonFile {
  /** How many hold it. */
  users = 0;
  /** When the last one let go, or when it came, if nobody took it. */
  idleSince = clock.now;

  constructor(
    readonly path: string,
    readonly data: SkeletonData,
  ) {}

  hold(): this {
    this.users++;
    return this;
  }

  letGo(): void {
    if (--this.users === 0) this.idleSince = clock.now;
  }

  /** `done` comes with null for a file that can't be had or read; once more if the line lost it and it is wanted. */
  static load(path: string, done: (file: SkeletonFile | null) => void, isWanted?: () => boolean): void {
    loader.loadWanted(path, 'skeleton', done, isWanted);
  }
}

/** Atlas text, a separator and JSON, packed together; the pictures lie beside the file. */
export async function buildSkeleton(making: Making): Promise<Resource | null> {
  const { path } = making;
  const bytes = await making.read(path);
  if (!bytes) return null;
  const [atlasText = '', jsonText = ''] = new TextDecoder().decode(inflate(bytes, MOST_BYTES)).split(SEPARATOR);
  const { pages, regions } = readAtlas(atlasText);
  const { order, json } = JSON.parse(jsonText) as ContainerJson;
  const skeleton = (typeof json === 'string' ? JSON.parse(json) : json) as SkeletonJson;
  const data = readSkeleton(skeleton, { pages, regions }, order, (warning) => console.warn(`${path}: ${warning}`));
  const folder = path.slice(0, path.lastIndexOf('/') + 1);
  const parts = pages.map((page) => folder + page.name);
  const textures = await Promise.all(parts.map((part) => making.also<Texture>(part, 'image')));
  for (const [i, page] of pages.entries()) {
    page.texture = textures[i] ?? null;
    if (!page.texture) throw new Error(`its picture ${page.name} is missing`);
  }
  const file = new SkeletonFile(path, data);
  return { data: file, parts, isUsed: () => file.users > 0 };
}
