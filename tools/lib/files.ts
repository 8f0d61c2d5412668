import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { relative, sep } from 'node:path';
import { UserError } from './UserError';

/** Lists all files in a folder and its subfolders: sorted paths relative to the folder, with "/" on every system. */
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

/** Like `filesBelow`, but each path starts with the folder. `which` must match the rest of the path. */
export const pathsBelow = (folder: string, which = /./): string[] =>
  filesBelow(folder)
    .filter((file) => which.test(file))
    .map((file) => `${folder}/${file}`);

/** Reads a text file synchronously: for thousands of small files, ten times as fast as asynchronous reads. */
export const readText = (path: string): string => readFileSync(path, 'utf8');

/** Reads a JSON file. An error names the file. */
export function readJson<T>(path: string): T {
  try {
    return JSON.parse(readText(path));
  } catch (error) {
    throw new UserError(`${path}: ${(error as Error).message}`);
  }
}

/** Modification time and size of a file, as a text to detect changes. Empty if the file doesn't exist. */
export function fileStamp(path: string): string {
  const found = statSync(path, { throwIfNoEntry: false });
  return found ? `${found.mtimeMs} ${found.size}` : '';
}

/** Hash that changes when any file in the folders is added, removed or written. `which` filters the files. */
export function hashFolders(folders: readonly string[], which = /./): string {
  const hash = createHash('sha256');
  for (const file of folders.flatMap((folder) => pathsBelow(folder, which)))
    hash.update(`${file} ${fileStamp(file)}\n`);
  return hash.digest('hex');
}
