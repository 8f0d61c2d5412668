import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { filesBelow } from '../lib/files';
import { OPERATOR } from '../lib/operator';
import { evenings } from './pictures';

/** Files that aren't published: rows of tables, and everything hidden, such as .git. */
const PRIVATE = /^tables\/|(?:^|\/)\./;

const read = (path: string): Promise<Buffer | null> => readFile(join(OPERATOR!, path)).catch(() => null);

/**
 * Reads one of the operator's own resources, which replace ours. If the operator replaced a picture without its evening
 * version, the picture is also used in the evening.
 */
export async function operatorFile(path: string): Promise<Buffer | null> {
  if (!OPERATOR || PRIVATE.test(path)) return null;
  const byDay = evenings.get(path);
  return (await read(path)) ?? (byDay ? read(byDay) : null);
}

export function operatorFiles(): string[] {
  if (!OPERATOR) return [];
  const files = filesBelow(OPERATOR).filter((path) => !PRIVATE.test(path));
  const theirEvenings = [...evenings].filter(([, byDay]) => files.includes(byDay)).map(([path]) => path);
  return [...new Set([...files, ...theirEvenings])];
}

/** Files in which the operator's entries are merged with ours: file names by path, and pictures by atlas. */
export const INDEXES: readonly string[] = ['version.json', 'fileconfig.json'];

export async function withOperators<T>(index: string, ours: Record<string, T>): Promise<Record<string, T>> {
  const theirs = await operatorFile(index);
  return theirs ? { ...ours, ...JSON.parse(theirs.toString()) } : ours;
}
