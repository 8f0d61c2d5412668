import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { filesBelow } from '../lib/files';
import { OPERATOR_DIR } from '../lib/operator';
import { eveningPictures } from './pictures';

/** Files of an operator that aren't published: rows of design tables, and hidden files such as .git. */
const UNPUBLISHED = /^tables\/|(?:^|\/)\./;

const read = (path: string): Promise<Buffer | null> => readFile(join(OPERATOR_DIR!, path)).catch(() => null);

/** Reads the file with which an operator (a company that runs the game) replaces a resource. Null if there is none. */
export async function readOperatorFile(path: string): Promise<Buffer | null> {
  if (!OPERATOR_DIR || UNPUBLISHED.test(path)) return null;
  const byDay = eveningPictures.get(path);
  return (await read(path)) ?? (byDay ? read(byDay) : null);
}

/** Paths of the resources that the operator replaces. Includes evening pictures made from the operator's pictures. */
export function listOperatorFiles(): string[] {
  if (!OPERATOR_DIR) return [];
  const files = filesBelow(OPERATOR_DIR).filter((path) => !UNPUBLISHED.test(path));
  const theirEvenings = [...eveningPictures].filter(([, byDay]) => files.includes(byDay)).map(([path]) => path);
  return [...new Set([...files, ...theirEvenings])];
}

/** Index files with the versioned name of each file and the pictures of each atlas. Operators can add entries. */
export const INDEX_FILES: readonly string[] = ['version.json', 'fileconfig.json'];

/** Returns the entries of an index file, such as `version.json`, with the operator's entries added. */
export async function mergeOperatorIndex<T>(index: string, ours: Record<string, T>): Promise<Record<string, T>> {
  const theirs = await readOperatorFile(index);
  return theirs ? { ...ours, ...JSON.parse(theirs.toString()) } : ours;
}
