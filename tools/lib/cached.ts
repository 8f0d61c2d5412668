import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { readText } from './files';
import { writeIfChanged } from './writeIfChanged';

/** Hash of several contents in a fixed order, as 24 hexadecimal digits. */
export const hashOf = (...content: (string | Uint8Array)[]): string => {
  const hash = createHash('sha256');
  for (const part of content) hash.update(part).update('\0');
  return hash.digest('hex').slice(0, 24);
};

/** Returns the path of a file below .cache/. Creates the file with `make` if it doesn't exist yet. */
export async function cachedFilePath(name: string, make: () => Promise<Uint8Array>): Promise<string> {
  const path = join('.cache', name);
  if ((await readFile(path).catch(() => null)) === null) await writeIfChanged(path, await make());
  return path;
}

/** Files that are being read or created. Concurrent calls for the same file share one promise. */
const pendingFiles = new Map<string, Promise<Buffer>>();

/** Returns the content of a file below .cache/. Creates the file with `make` if it doesn't exist yet. */
export function cachedFileContent(name: string, make: () => Promise<Uint8Array>): Promise<Buffer> {
  let data = pendingFiles.get(name);
  if (!data) {
    data = readOrMake(join('.cache', name), make).finally(() => pendingFiles.delete(name));
    pendingFiles.set(name, data);
  }
  return data;
}

async function readOrMake(path: string, make: () => Promise<Uint8Array>): Promise<Buffer> {
  const old = await readFile(path).catch(() => null);
  if (old) return old;
  const data = Buffer.from(await make());
  await writeIfChanged(path, data);
  return data;
}

/** Returns the cached result of `work`. Runs `work` again only if `state`, such as a hash of the input, has changed. */
export async function cachedResult<T>(name: string, state: string, work: () => Promise<T>): Promise<T> {
  const path = join('.cache', `${name}.json`);
  const old = JSON.parse(existsSync(path) ? readText(path) : '{}');
  if (old.state === state) return old.result;
  const result = await work();
  await writeIfChanged(path, JSON.stringify({ state, result }));
  return result;
}
