import { extname, join } from 'node:path';
import { renderPicture } from '../art/renderPicture';
import { hashOf } from '../lib/cached';
import type { ReportProgress } from '../lib/Progress';
import { progress } from '../lib/terminal';
import { writeIfChanged } from '../lib/writeIfChanged';
import { isResourceUsed } from './checkOperatorFiles';
import { asJson, asLines, type ResourceFiles } from './files';
import { INDEX_FILES, listOperatorFiles, mergeOperatorIndex, readOperatorFile } from './operator';
import { releasedPictures } from './pictures';
import { resourceGroups } from './readResource';

/** Placeholder for missing pictures. Released as a file, because only the local server draws pictures. */
const MISSING_PICTURE = 'ui/kit/missing.png';
/** Matches font files. Their names already contain a hash of their content, so a release doesn't add a version. */
const NAMED_BY_CONTENT = /\/[\da-f]{12}\.woff2?$/;
/** Maximum number of files that are created at the same time. */
const MAX_PARALLEL = 8;

/** All resources of a static client, by the paths that the game requests. */
export async function releasedFiles(): Promise<ResourceFiles> {
  const files: ResourceFiles = new Map();
  for (const shelf of await Promise.all(resourceGroups.map(({ collect }) => collect()))) {
    for (const [path, make] of shelf) files.set(path, make);
  }
  const packed = new Set(Object.values<string[]>(JSON.parse(String(await files.get('fileconfig.json')!()))).flat());
  for (const path of [MISSING_PICTURE, ...(await releasedPictures())]) {
    // Skip pages of atlases: code may name them, but `files` already contains them.
    if (!packed.has(path) && !files.has(path)) files.set(path, () => renderPicture(path));
  }
  return files;
}

/** Writes the resources of a static client under versioned names. Returns the manifest, which maps paths to names. */
export async function writeResources(folder: string, files?: ResourceFiles): Promise<Readonly<Record<string, string>>> {
  // File names in the operator's own manifest. These files aren't renamed.
  const named = new Set(Object.values(await mergeOperatorIndex<string>('version.json', {})));
  const all: ResourceFiles = new Map(files ?? (await releasedFiles()));
  for (const path of listOperatorFiles()) {
    const isAskedFor = named.has(path) || (!INDEX_FILES.includes(path) && (await isResourceUsed(path)));
    if (isAskedFor) all.set(path, async () => (await readOperatorFile(path))!);
  }
  const entries = [...all];
  const contents = await progress.of('Making pictures, fonts and sounds', (tell) =>
    createAll(
      entries.map(([, make]) => make),
      tell,
    ),
  );
  const versions: Record<string, string> = {};
  /** Names of the files written so far, by content hash and file ending. Identical files are written only once. */
  const names = new Map<string, string>();
  for (const [i, [path]] of entries.entries()) {
    if (named.has(path) || NAMED_BY_CONTENT.test(path)) {
      await writeIfChanged(join(folder, path), contents[i]!);
      continue;
    }
    const [hash, ending] = [hashOf(contents[i]!), extname(path)];
    const twin = names.get(hash + ending);
    const name = twin ?? `${path.slice(0, -ending.length)}.${shortenHash(hash)}${ending}`;
    versions[path] = name;
    if (twin) continue;
    names.set(hash + ending, name);
    await writeIfChanged(join(folder, name), contents[i]!);
  }
  const manifest = await mergeOperatorIndex('version.json', versions);
  const short = Object.entries(manifest).map(([path, name]) => [path, findTag(name, path) ?? name]);
  await writeIfChanged(join(folder, 'version.json'), asJson(Object.fromEntries(short)));
  await writeIfChanged(join(folder, 'versionNew.json'), asLines(manifest));
  return manifest;
}

/**
 * Shortens a hash to four characters (three bytes). The first screen waits for the manifest, which contains thousands
 * of hashes.
 */
const shortenHash = (hash: string): string => Buffer.from(hash.slice(0, 6), 'hex').toString('base64url');

/**
 * Returns the tag that a versioned name adds to the file's path: "aB3_" for "ui/b.aB3_.png". Null if the name has none.
 */
function findTag(name: string, path: string): string | null {
  const [, start, tag, ending] = /^(.*)\.([\w-]+)(\.\w+)$/.exec(name) ?? [];
  return tag && path === `${start}${ending}` ? tag : null;
}

async function createAll(makers: readonly (() => Promise<Uint8Array>)[], tell: ReportProgress): Promise<Uint8Array[]> {
  const made: Uint8Array[] = [];
  let done = 0;
  const left = makers.entries();
  const work = async (): Promise<void> => {
    for (const [i, make] of left) {
      made[i] = await make();
      tell(++done, makers.length);
    }
  };
  await Promise.all(Array.from({ length: MAX_PARALLEL }, work));
  return made;
}
