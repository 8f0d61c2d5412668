import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { relative, sep } from 'node:path';

/** All files below a folder as paths relative to it, sorted, with "/" on every system; none when it isn't there. */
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

/** The same with the folder in front. `which` chooses some of them by their place in it. */
export const pathsBelow = (folder: string, which = /./): string[] =>
  filesBelow(folder)
    .filter((file) => which.test(file))
    .map((file) => `${folder}/${file}`);

/** Thousands of small files are there ten times as fast one after the other as all at once. */
export const readText = (path: string): string => readFileSync(path, 'utf8');

/** Is another one after the file was written; empty when there is none. */
export function stampOf(path: string): string {
  const found = statSync(path, { throwIfNoEntry: false });
  return found ? `${found.mtimeMs} ${found.size}` : '';
}

/** Differs after any file in the folders was added, removed or written; `which` chooses some of them. */
export function lastChange(folders: readonly string[], which = /./): string {
  const hash = createHash('sha256');
  for (const file of folders.flatMap((folder) => pathsBelow(folder, which))) hash.update(`${file} ${stampOf(file)}\n`);
  return hash.digest('hex');
}
