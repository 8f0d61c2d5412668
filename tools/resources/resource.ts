import { render } from '../art/render';
import { lastChange } from '../lib/files';
import { mapFiles } from '../map/files';
import { skeletonFiles, skeletonResource } from '../skeleton/resource';
import { soundFiles } from '../sound/files';
import { packedTables } from '../tables/pack';
import { animationFiles, animationResource } from './animations';
import { atlases } from './atlases';
import { bitmapFonts } from './bitmapFonts';
import { asJson, asLines, type Files } from './files';
import { fontFiles } from './fonts';
import { forgetNames } from './named';
import { INDEXES, operatorFile, operatorFiles, withOperators } from './operator';
import { namedPictures } from './pictures';

interface Shelf {
  readonly holds: RegExp;
  readonly collect: () => Promise<Files>;
}

/** Groups of resource files, by path, with the functions that create them. */
export const shelves: readonly Shelf[] = [
  { holds: /^map\//, collect: mapFiles },
  { holds: /^ref\//, collect: tableFiles },
  { holds: /^sound\//, collect: soundFiles },
  { holds: /^ani\//, collect: animationFiles },
  { holds: /^(?:fileconfig\.json$|res\/atlas\/(?:ui|effect\/mainLittlePeople))/, collect: atlasFiles },
  { holds: /^font\/(?:index\.json$|OFL\.txt$|\w+\/)/, collect: fontFiles },
  { holds: /^font\/\w+\.(?:fnt|png)$/, collect: async () => bitmapFonts() },
  { holds: /\.sk(?:\.png)?$|\/sk\.(?:txt|png)$/, collect: skeletonFiles },
];

async function tableFiles(): Promise<Files> {
  const texts = await packedTables();
  return new Map([...texts].map(([path, text]) => [path, async () => Buffer.from(text)]));
}

async function atlasFiles(): Promise<Files> {
  const theirs = new Set(operatorFiles());
  const { files, index } = await atlases((await namedPictures()).filter((path) => !theirs.has(path)));
  return files.set('fileconfig.json', async () => asJson(await withOperators('fileconfig.json', index)));
}

const PICTURE = /\.(?:png|jpe?g)$/i;

const collected = new Map<Shelf, Promise<Files>>();

/** Returns the file for a path that the client requests, or null if there is none. Pictures are drawn on request. */
export async function resource(path: string): Promise<Buffer | null> {
  if (!isSafe(path)) return null;
  const own = INDEXES.includes(path) ? null : await operatorFile(path);
  if (own) return own;
  if (path === 'version.json') {
    forgetStale();
    return asJson(await plainNames());
  }
  if (path === 'versionNew.json') return asLines(await plainNames());
  const made = (await shelved(path)) ?? (await skeletonResource(path)) ?? animationResource(path);
  if (made) return Buffer.from(made);
  return PICTURE.test(path) ? render(path) : null;
}

/**
 * Manifest without versioned names. Lists the operator's files, because the client requests some of them only if the
 * manifest does.
 */
const plainNames = async (): Promise<Record<string, string>> =>
  withOperators('version.json', Object.fromEntries(operatorFiles().map((path) => [path, path])));

let collectedFrom = '';

/** Clears the cached files if a source has changed. Called when a page starts, so that it gets the changes. */
function forgetStale(): void {
  const sources = lastChange(['assets', 'src', 'world']);
  if (sources !== collectedFrom) {
    collected.clear();
    forgetNames();
  }
  collectedFrom = sources;
}

const shelved = async (path: string): Promise<Uint8Array | null> => (await shelfOf(path))?.get(path)?.() ?? null;

/** All files of the group to which a path belongs, or null if there is no such group. */
export async function shelfOf(path: string): Promise<Files | null> {
  const shelf = shelves.find(({ holds }) => holds.test(path));
  if (!shelf) return null;
  let files = collected.get(shelf);
  if (!files) {
    files = shelf.collect();
    collected.set(shelf, files);
    files.catch(() => collected.delete(shelf));
  }
  return files;
}

const isSafe = (path: string): boolean => !/\\|\0|^\/|^[a-z]:/i.test(path) && !path.split('/').includes('..');
