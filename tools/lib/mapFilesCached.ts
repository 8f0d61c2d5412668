import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { fileStamp, readText } from './files';
import { writeIfChanged } from './writeIfChanged';

/** Cached result for one file. `stamp` changes with the file and with `others`, further files that `make` read. */
type Entry<T> = readonly [stamp: string, made: T, others: readonly string[]];

interface CacheContent<T> {
  readonly by: string;
  readonly files: Readonly<Record<string, Entry<T>>>;
}

/**
 * Calls `make` for each changed file, and returns cached results for the other files. If `make` reads further files, it
 * must pass their paths to `also`. `by` is a hash of the code of `make`: a new hash invalidates all cached results.
 */
export async function mapFilesCached<T>(
  name: string,
  paths: readonly string[],
  by: string,
  make: (text: string, path: string, also: (path: string) => void) => T | Promise<T>,
): Promise<Map<string, T>> {
  const note = cachePath(name);
  const old = readCache<T>(note);
  const known = new Map(Object.entries(old?.by === by ? old.files : {}));
  const stamps = new Map<string, string>();
  const stampAll = (...of: string[]): string =>
    of
      .map((path) => {
        const stamp = stamps.get(path) ?? fileStamp(path);
        stamps.set(path, stamp);
        return stamp;
      })
      .join();
  const files: Record<string, Entry<T>> = {};
  let isNew = known.size !== paths.length;
  for (const path of paths) {
    if (!stampAll(path)) continue;
    const entry = known.get(path);
    if (entry && entry[0] === stampAll(path, ...entry[2])) {
      files[path] = entry;
      continue;
    }
    isNew = true;
    const others = new Set<string>();
    const made = await make(readText(path), path, (other) => others.add(other));
    files[path] = [stampAll(path, ...others), made, [...others]];
  }
  if (isNew) await writeIfChanged(note, JSON.stringify({ by, files } satisfies CacheContent<T>));
  return new Map(Object.entries(files).map(([path, [, made]]) => [path, made]));
}

/** Deletes the results that `mapFilesCached` has stored under this name. */
export const deleteFileCache = (name: string): void => rmSync(cachePath(name), { force: true });

const cachePath = (name: string): string => join('.cache', `${name}.json`);

function readCache<T>(note: string): CacheContent<T> | null {
  try {
    return JSON.parse(readFileSync(note, 'utf8'));
  } catch {
    return null;
  }
}
