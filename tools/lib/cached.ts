import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { readText } from './files';
import { writeChanged } from './writeChanged';

export const hashOf = (...content: (string | Uint8Array)[]): string => {
  const hash = createHash('sha256');
  for (const part of content) hash.update(part).update('\0');
  return hash.digest('hex').slice(0, 24);
};

/** Path of a file below .cache/. Creates the file if it doesn't exist yet. */
export async function cachedFile(name: string, make: () => Promise<Uint8Array>): Promise<string> {
  const path = join('.cache', name);
  if ((await readFile(path).catch(() => null)) === null) await writeChanged(path, await make());
  return path;
}

/** Files that are being read or created. Concurrent calls for the same file share one promise. */
const coming = new Map<string, Promise<Buffer>>();

export function cached(name: string, make: () => Promise<Uint8Array>): Promise<Buffer> {
  let data = coming.get(name);
  if (!data) {
    data = readOrMake(join('.cache', name), make).finally(() => coming.delete(name));
    coming.set(name, data);
  }
  return data;
}

async function readOrMake(path: string, make: () => Promise<Uint8Array>): Promise<Buffer> {
  const old = await readFile(path).catch(() => null);
  if (old) return old;
  const data = Buffer.from(await make());
  await writeChanged(path, data);
  return data;
}

/** Result of `work`, cached as JSON in .cache/. Runs `work` again only if `state` has changed. */
export async function remembered<T>(name: string, state: string, work: () => Promise<T>): Promise<T> {
  const path = join('.cache', `${name}.json`);
  const old = JSON.parse(existsSync(path) ? readText(path) : '{}');
  if (old.state === state) return old.result;
  const result = await work();
  await writeChanged(path, JSON.stringify({ state, result }));
  return result;
}
