import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { relative, sep } from 'node:path';

/**
 * Paths of all files below a folder, relative to it, sorted, with "/" on every system. Empty if the folder doesn't
 * exist.
 */
export function filesBelow(folder: string): string[] {
  const heads = new Map<string, string>();
  const headOf = (parent: string): string => {
    let head = heads.get(parent);
    if (head === undefined) {
      const path = relative(folder, parent).split(sep).join('/');
      head = path && `${path}/`;
      heads.set(parent, head);
    }
    return head;
  };
  try {
    return readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => headOf(entry.parentPath) + entry.name)
      .sort();
  } catch {
    return [];
  }
}

/** Like `filesBelow`, but the paths include the folder. `which` filters them by the part below it. */
export const pathsBelow = (folder: string, which = /./): string[] =>
  filesBelow(folder)
    .filter((file) => which.test(file))
    .map((file) => `${folder}/${file}`);

/** Synchronous on purpose: thousands of small files are read ten times as fast one after the other as all at once. */
export const readText = (path: string): string => readFileSync(path, 'utf8');

/** Changes whenever the file is written. Empty if the file doesn't exist. */
export function stampOf(path: string): string {
  const found = statSync(path, { throwIfNoEntry: false });
  return found ? `${found.mtimeMs} ${found.size}` : '';
}

/** Hash that changes when any file in the folders is added, removed or written. `which` filters the files. */
export function hashFolders(folders: readonly string[], which = /./): string {
  const hash = createHash('sha256');
  for (const file of folders.flatMap((folder) => pathsBelow(folder, which))) hash.update(`${file} ${stampOf(file)}\n`);
  return hash.digest('hex');
}
