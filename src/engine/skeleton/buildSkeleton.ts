/*
 * Builds the shared resource for one skeleton file: it unpacks the text, parses atlas and
 * skeleton, then loads the page pictures. Regions refer to the same page objects that get their
 * textures last, so the parsed attachments see them without another pass.
 */
import type { Texture } from 'pixi.js';
import type { BuildContext, Resource } from '../load/build';
import { readAtlas } from './atlas';
import type { SkeletonFileJson, SkeletonJson } from './format';
import { inflate } from './inflate';
import { Pose } from './Pose';
import { readSkeleton } from './readSkeleton';
import { SkeletonFile } from './SkeletonFile';

const MAX_BYTES = 64 * 1024 * 1024;
const SEPARATOR = '@@@';

/** Loads a skeleton file: compressed atlas text, a separator and JSON. The atlas pictures are next to the file. */
export async function buildSkeleton(making: BuildContext): Promise<Resource | null> {
  const { path } = making;
  const bytes = await making.read(path);
  if (!bytes) return null;
  const [atlasText = '', jsonText = ''] = new TextDecoder().decode(inflate(bytes, MAX_BYTES)).split(SEPARATOR);
  const { pages, regions } = readAtlas(atlasText);
  const { order, json } = JSON.parse(jsonText) as SkeletonFileJson;
  // The skeleton may be nested as an object or as a string that holds JSON itself.
  const skeleton = (typeof json === 'string' ? JSON.parse(json) : json) as SkeletonJson;
  const data = readSkeleton(skeleton, { pages, regions }, order, (warning) => console.warn(`${path}: ${warning}`));
  // Keeps the final slash: 'a/b/hero' gives 'a/b/', and a path without a slash gives an empty
  // folder.
  const folder = path.slice(0, path.lastIndexOf('/') + 1);
  const parts = pages.map((page) => folder + page.name);
  const textures = await Promise.all(parts.map((part) => making.also<Texture>(part, 'image')));
  // `Promise.all` keeps the order of `parts`, so texture and page match by index.
  for (const [i, page] of pages.entries()) {
    page.texture = textures[i] ?? null;
    if (!page.texture) throw new Error(`the picture ${page.name} of the skeleton is missing`);
  }
  const file = new SkeletonFile(path, data, () => new Pose(data));
  return { data: file, parts, isUsed: () => file.users > 0 };
}
