import { cp, mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { build } from 'vite';
import { filesBelow } from '../lib/files';
import { progress } from '../lib/terminal';
import { checkOperator } from '../resources/checkOperator';
import { writeResources } from '../resources/write';
import { generateLayouts } from '../ui/generate';

/** The files of a release without those that it keeps of the last one. */
const LIST = 'files.json';
const MAP = '.js.map';

/**
 * Makes a static client in a folder: beside the old one, whose place it takes when it is whole. What the old one had
 * under other names stays, for players who are in the game. The maps that lead from its code to ours lie in a folder
 * of their own, since they are not for everybody.
 */
export async function release(folder: string, mode: 'play' | 'production' = 'production'): Promise<void> {
  const [next, maps] = [`${folder}.next`, `${folder}.maps`];
  await generateLayouts();
  await checkOperator();
  await rm(next, { recursive: true, force: true });
  await progress.of('Building the page', () =>
    build({ mode, logLevel: 'error', build: { outDir: next, sourcemap: 'hidden' } }),
  );
  await namePictures(join(next, 'index.html'), await writeResources(next));
  const files = filesBelow(next);
  await keepLast(folder, next, await listed(maps), new Set(files));
  await replace(folder, next);
  await keepMaps(folder, maps);
  await writeFile(join(maps, LIST), JSON.stringify(files.filter((file) => !file.endsWith(MAP))));
}

/** The page asks for its pictures by the same names as the game, so that nobody loads them twice. */
async function namePictures(page: string, names: Readonly<Record<string, string>>): Promise<void> {
  const html = await readFile(page, 'utf8');
  await writeFile(
    page,
    html.replace(/(?<=<img\s+src=")[^"]+/g, (path) => names[path] ?? path),
  );
}

const listed = async (maps: string): Promise<string[] | null> =>
  readFile(join(maps, LIST), 'utf8').then(JSON.parse, () => null);

/** Files in folders change their names with their content, so that two versions can lie side by side. */
async function keepLast(
  old: string,
  next: string,
  last: readonly string[] | null,
  fresh: ReadonlySet<string>,
): Promise<void> {
  for (const file of last ?? filesBelow(old)) {
    if (!file.includes('/') || fresh.has(file)) continue;
    // Somebody may have tidied up.
    await cp(join(old, file), join(next, file)).catch(() => {});
  }
}

async function replace(folder: string, next: string): Promise<void> {
  const old = `${folder}.old`;
  await rm(old, { recursive: true, force: true });
  await rename(folder, old).catch(() => {});
  await rename(next, folder);
  await rm(old, { recursive: true, force: true });
}

/** One for each script that is still served. */
async function keepMaps(folder: string, maps: string): Promise<void> {
  const files = filesBelow(folder);
  for (const file of files.filter((path) => path.endsWith(MAP))) {
    await mkdir(dirname(join(maps, file)), { recursive: true });
    await rename(join(folder, file), join(maps, file));
  }
  for (const file of filesBelow(maps)) {
    if (file.endsWith(MAP) && !files.includes(file.replace(/\.map$/, ''))) await rm(join(maps, file));
  }
}
