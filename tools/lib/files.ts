import { readdir, stat } from 'node:fs/promises';
import { join, relative, sep } from 'node:path';

/** All files below a folder as paths relative to it, sorted, with "/" on every system. */
export async function filesBelow(folder: string): Promise<string[]> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  return entries
    .filter((entry) => entry.isFile())
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)).split(sep).join('/'))
    .sort();
}

/** Differs after any file in the folders was added, removed or written. */
export async function lastChange(folders: readonly string[]): Promise<string> {
  const files = (
    await Promise.all(folders.map(async (dir) => (await filesBelow(dir)).map((f) => join(dir, f))))
  ).flat();
  const times = await Promise.all(files.map(async (file) => (await stat(file).catch(() => null))?.mtimeMs ?? 0));
  return `${files.length} ${times.reduce((latest, time) => Math.max(latest, time), 0)}`;
}
