import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';

/** Writes by rename, and only what is new, so that several people and watchers can share one tree. */
export async function writeChanged(path: string, content: string | Uint8Array): Promise<boolean> {
  const data = Buffer.from(content as Uint8Array);
  const old = await readFile(path).catch(() => null);
  if (old?.equals(data)) return false;
  await mkdir(dirname(path), { recursive: true });
  const draft = `${path}.${process.pid}.${Math.random().toString(36).slice(2)}`;
  await writeFile(draft, data);
  await rename(draft, path);
  return true;
}
