import { renderPicture } from '../art/renderPicture';
import { hashFolders } from '../lib/files';
import { groundMapFiles } from '../map/files';
import { releasedSkeletons, skeletonResource } from '../skeleton/resource';
import { soundFiles } from '../sound/files';
import { packedTables } from '../tables/pack';
import { animationFiles, animationResource } from './animations';
import { bitmapFontFiles } from './bitmapFontFiles';
import { asJson, asLines, type ResourceFiles } from './files';
import { fontFiles } from './fonts';
import { clearNameCache } from './named';
import { INDEX_FILES, listOperatorFiles, mergeOperatorIndex, readOperatorFile } from './operator';
import { packAtlases } from './packAtlases';
import { releasedPictures } from './pictures';

interface ResourceGroup {
  readonly holds: RegExp;
  readonly collect: () => Promise<ResourceFiles>;
}

/** Groups of resource files. `holds` matches the paths of a group, and `collect` creates the list of its files. */
export const resourceGroups: readonly ResourceGroup[] = [
  { holds: /^map\//, collect: groundMapFiles },
  { holds: /^ref\//, collect: tableFiles },
  { holds: /^sound\//, collect: soundFiles },
  { holds: /^ani\//, collect: animationFiles },
  { holds: /^(?:fileconfig\.json$|res\/atlas\/(?:ui|effect\/mainLittlePeople))/, collect: atlasFiles },
  { holds: /^font\/(?:index\.json$|OFL\.txt$|\w+\/)/, collect: fontFiles },
  { holds: /^font\/\w+\.(?:fnt|png)$/, collect: async () => bitmapFontFiles() },
  { holds: /\.sk(?:\.png)?$|\/sk\.(?:txt|png)$/, collect: releasedSkeletons },
];

async function tableFiles(): Promise<ResourceFiles> {
  const texts = await packedTables();
  return new Map([...texts].map(([path, text]) => [path, async () => Buffer.from(text)]));
}

async function atlasFiles(): Promise<ResourceFiles> {
  const theirs = new Set(listOperatorFiles());
  const { files, index } = await packAtlases((await releasedPictures()).filter((path) => !theirs.has(path)));
  return files.set('fileconfig.json', async () => asJson(await mergeOperatorIndex('fileconfig.json', index)));
}

const PICTURE = /\.(?:png|jpe?g)$/i;

const groupFiles = new Map<ResourceGroup, Promise<ResourceFiles>>();

/** Returns the file for a path that the client requests, or null if there is none. Pictures are drawn on request. */
export async function readResource(path: string): Promise<Buffer | null> {
  if (!isSafe(path)) return null;
  const own = INDEX_FILES.includes(path) ? null : await readOperatorFile(path);
  if (own) return own;
  if (path === 'version.json') {
    clearStaleFiles();
    return asJson(await unversionedManifest());
  }
  if (path === 'versionNew.json') return asLines(await unversionedManifest());
  // Anyone can request skeletons and pictures that the game doesn't use, so caching those could fill the disk.
  const made = (await createGroupFile(path)) ?? (await skeletonResource(path, false)) ?? animationResource(path);
  if (made) return Buffer.from(made);
  return PICTURE.test(path) ? renderPicture(path, (await findGamePictures()).has(path)) : null;
}

let gamePictures: Promise<ReadonlySet<string>> | undefined;

/** Paths of all pictures that the game uses. */
function findGamePictures(): Promise<ReadonlySet<string>> {
  if (!gamePictures) {
    gamePictures = releasedPictures().then((paths) => new Set(paths));
    gamePictures.catch(() => {
      gamePictures = undefined;
    });
  }
  return gamePictures;
}

/** Manifest of the local server. Lists only the operator's files: the client skips optional files without an entry. */
const unversionedManifest = async (): Promise<Record<string, string>> =>
  mergeOperatorIndex('version.json', Object.fromEntries(listOperatorFiles().map((path) => [path, path])));

/** Pause between two searches for changed source files in milliseconds. Each search blocks all players for about 100. */
const SEARCH_PAUSE = 1000;
let collectedFrom = '';
let nextSearch = 0;

/**
 * Clears the cached files if a source file has changed. Called when a page loads the manifest, so that reloading the
 * page shows the changes.
 */
function clearStaleFiles(): void {
  if (performance.now() < nextSearch) return;
  const sources = hashFolders(['assets', 'src', 'world']);
  if (sources !== collectedFrom) {
    groupFiles.clear();
    clearNameCache();
    gamePictures = undefined;
  }
  collectedFrom = sources;
  nextSearch = performance.now() + SEARCH_PAUSE;
}

const createGroupFile = async (path: string): Promise<Uint8Array | null> =>
  (await findGroupFiles(path))?.get(path)?.() ?? null;

/** All files of the group to which a path belongs, or null if there is no such group. */
export async function findGroupFiles(path: string): Promise<ResourceFiles | null> {
  const shelf = resourceGroups.find(({ holds }) => holds.test(path));
  if (!shelf) return null;
  let files = groupFiles.get(shelf);
  if (!files) {
    files = shelf.collect();
    groupFiles.set(shelf, files);
    files.catch(() => groupFiles.delete(shelf));
  }
  return files;
}

const isSafe = (path: string): boolean => !/\\|\0|^\/|^[a-z]:/i.test(path) && !path.split('/').includes('..');
