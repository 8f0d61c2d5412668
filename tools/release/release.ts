import { cp, mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { build } from 'vite';
import { filesBelow } from '../lib/files';
import { progress } from '../lib/terminal';
import { checkOperatorFiles } from '../resources/checkOperatorFiles';
import { writeResources } from '../resources/write';
import { generateLayouts } from '../ui/generate';

/**
 * Name of the JSON file that lists the files created by the latest release, without those kept from the release before.
 */
const FILE_LIST = 'files.json';
const SOURCE_MAP = '.js.map';

/**
 * Builds a static client in place of the previous release, whose files stay available to players in the game. Source
 * maps go into a separate folder, because they aren't public.
 */
export async function release(folder: string, mode: 'play' | 'production' = 'production'): Promise<void> {
  const [next, maps] = [`${folder}.next`, `${folder}.maps`];
  await generateLayouts();
  await checkOperatorFiles();
  await rm(next, { recursive: true, force: true });
  await progress.of('Building the page', () =>
    build({ mode, logLevel: 'error', build: { outDir: next, sourcemap: 'hidden' } }),
  );
  await versionPagePictures(join(next, 'index.html'), await writeResources(next));
  const files = filesBelow(next);
  await keepPreviousFiles(folder, next, await readFileList(maps), new Set(files));
  await replaceFolder(folder, next);
  await keepMaps(folder, maps);
  await writeFile(join(maps, FILE_LIST), JSON.stringify(files.filter((file) => !file.endsWith(SOURCE_MAP))));
}

/**
 * Replaces picture paths in the HTML page by the versioned names that the game uses. Otherwise, browsers would load
 * these pictures twice.
 */
async function versionPagePictures(page: string, names: Readonly<Record<string, string>>): Promise<void> {
  const html = await readFile(page, 'utf8');
  await writeFile(
    page,
    html.replace(/(?<=<img\s+src=")[^"]+/g, (path) => names[path] ?? path),
  );
}

const readFileList = async (maps: string): Promise<string[] | null> =>
  readFile(join(maps, FILE_LIST), 'utf8').then(JSON.parse, () => null);

/**
 * Copies files of the previous release into the new one. Only files in subfolders: their names contain a hash, so both
 * versions can exist side by side.
 */
async function keepPreviousFiles(
  old: string,
  next: string,
  last: readonly string[] | null,
  fresh: ReadonlySet<string>,
): Promise<void> {
  for (const file of last ?? filesBelow(old)) {
    if (!file.includes('/') || fresh.has(file)) continue;
    // Ignore files that are listed but missing in the previous release.
    await cp(join(old, file), join(next, file)).catch(() => {});
  }
}

async function replaceFolder(folder: string, next: string): Promise<void> {
  const old = `${folder}.old`;
  await rm(old, { recursive: true, force: true });
  await rename(folder, old).catch(() => {});
  await rename(next, folder);
  await rm(old, { recursive: true, force: true });
}

/** Moves the source maps to their own folder. Deletes old source maps whose scripts aren't served any more. */
async function keepMaps(folder: string, maps: string): Promise<void> {
  const files = filesBelow(folder);
  for (const file of files.filter((path) => path.endsWith(SOURCE_MAP))) {
    await mkdir(dirname(join(maps, file)), { recursive: true });
    await rename(join(folder, file), join(maps, file));
  }
  for (const file of filesBelow(maps)) {
    if (file.endsWith(SOURCE_MAP) && !files.includes(file.replace(/\.map$/, ''))) await rm(join(maps, file));
  }
}
