import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { filesBelow } from '../lib/files';

const FOLDER = process.env.RESOURCES;

/** An operator's own resources, which go before ours file by file. */
export const operatorFile = async (path: string): Promise<Buffer | null> =>
  FOLDER ? readFile(join(FOLDER, path)).catch(() => null) : null;

export const operatorFiles = async (): Promise<string[]> => (FOLDER ? filesBelow(FOLDER) : []);

/** Only these hold what both sides know: file names by path, and pictures by atlas. */
export const INDEXES: readonly string[] = ['version.json', 'fileconfig.json'];

export async function withOperators<T>(index: string, ours: Record<string, T>): Promise<Record<string, T>> {
  const theirs = await operatorFile(index);
  return theirs ? { ...ours, ...JSON.parse(theirs.toString()) } : ours;
}
