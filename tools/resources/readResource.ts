import { renderPicture } from '../art/renderPicture';
import { hashFolders } from '../lib/files';
import { groundMapFiles } from '../map/files';
import { releasedSkeletons } from '../skeleton/resource';
import { soundFiles } from '../sound/files';
import { packedTables } from '../tables/pack';
import { animationFiles } from './animations';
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

/**
 * Single pictures. Contains only those that the game uses: anyone could request others, and drawing them would block all
 * players.
 */
const pictureGroup: ResourceGroup = {
  holds: /./,
  collect: async () => new Map((await releasedPictures()).map((path) => [path, () => renderPicture(path)])),
};

const groupFiles = new Map<ResourceGroup, Promise<ResourceFiles>>();
/** Requested files by path, because creating some of them again would block all players for half a second. */
const createdFiles = new Map<string, Promise<Buffer>>();

/** Returns the promise stored under `key`. Creates it if it is missing, or if it was rejected. */
function remember<K, T>(promises: Map<K, Promise<T>>, key: K, create: () => Promise<T>): Promise<T> {
  let promise = promises.get(key);
  if (!promise) {
    promise = create();
    promises.set(key, promise);
    promise.catch(() => promises.delete(key));
  }
  return promise;
}

/** Returns the file for a path that the client requests, or null if there is none. Creates it on the first request. */
export async function readResource(path: string): Promise<Buffer | null> {
  if (!isSafe(path)) return null;
  const own = INDEX_FILES.includes(path) ? null : await readOperatorFile(path);
  if (own) return own;
  if (path === 'version.json') {
    clearStaleFiles();
    return asJson(await unversionedManifest());
  }
  if (path === 'versionNew.json') return asLines(await unversionedManifest());
  const create = (await findGroupFiles(path)).get(path);
  if (!create) return null;
  const asBuffer = async (): Promise<Buffer> => Buffer.from(await create());
  return INDEX_FILES.includes(path) ? asBuffer() : remember(createdFiles, path, asBuffer);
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
    createdFiles.clear();
    clearNameCache();
  }
  collectedFrom = sources;
  nextSearch = performance.now() + SEARCH_PAUSE;
}

/** All files of the group to which a path belongs. */
export function findGroupFiles(path: string): Promise<ResourceFiles> {
  const group = resourceGroups.find(({ holds }) => holds.test(path)) ?? pictureGroup;
  return remember(groupFiles, group, group.collect);
}

const isSafe = (path: string): boolean => !/\\|\0|^\/|^[a-z]:/i.test(path) && !path.split('/').includes('..');
