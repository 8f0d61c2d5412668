import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { filesBelow } from '../lib/files';
import { OPERATOR } from '../lib/operator';
import { evenings } from './pictures';

/** Read, not published: rows of tables, and whatever is hidden, such as the folder of a version control. */
const PRIVATE = /^tables\/|(?:^|\/)\./;

const read = (path: string): Promise<Buffer | null> => readFile(join(OPERATOR!, path)).catch(() => null);

/** An operator's own resources, which go before ours file by file. A street without evenings keeps its daylight. */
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

/** Only these hold what both sides know: file names by path, and pictures by atlas. */
export const INDEXES: readonly string[] = ['version.json', 'fileconfig.json'];

export async function withOperators<T>(index: string, ours: Record<string, T>): Promise<Record<string, T>> {
  const theirs = await operatorFile(index);
  return theirs ? { ...ours, ...JSON.parse(theirs.toString()) } : ours;
}
