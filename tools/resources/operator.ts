import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { filesBelow } from '../lib/files';
import { OPERATOR_DIR } from '../lib/operator';
import { eveningPictures } from './pictures';

/** Files that aren't published: rows of tables, and everything hidden, such as .git. */
const UNPUBLISHED = /^tables\/|(?:^|\/)\./;

const read = (path: string): Promise<Buffer | null> => readFile(join(OPERATOR_DIR!, path)).catch(() => null);

/**
 * Reads one of the operator's own resources, which replace ours. If the operator replaced a picture without its evening
 * version, the picture is also used in the evening.
 */
export async function readOperatorFile(path: string): Promise<Buffer | null> {
  if (!OPERATOR_DIR || UNPUBLISHED.test(path)) return null;
  const byDay = eveningPictures.get(path);
  return (await read(path)) ?? (byDay ? read(byDay) : null);
}

export function listOperatorFiles(): string[] {
  if (!OPERATOR_DIR) return [];
  const files = filesBelow(OPERATOR_DIR).filter((path) => !UNPUBLISHED.test(path));
  const theirEvenings = [...eveningPictures].filter(([, byDay]) => files.includes(byDay)).map(([path]) => path);
  return [...new Set([...files, ...theirEvenings])];
}

/** Files in which the operator's entries are merged with ours: file names by path, and pictures by atlas. */
export const INDEX_FILES: readonly string[] = ['version.json', 'fileconfig.json'];

export async function mergeOperatorIndex<T>(index: string, ours: Record<string, T>): Promise<Record<string, T>> {
  const theirs = await readOperatorFile(index);
  return theirs ? { ...ours, ...JSON.parse(theirs.toString()) } : ours;
}
