import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/** Writes by rename, and only what is new, so that several people and watchers can share one tree. */
export async function writeChanged(path: string, content: string | Uint8Array): Promise<boolean> {
  const data = Buffer.from(content as Uint8Array);
  if (read(path)?.equals(data)) return false;
  mkdirSync(dirname(path), { recursive: true });
  const draft = `${path}.${process.pid}.${Math.random().toString(36).slice(2)}`;
  writeFileSync(draft, data);
  renameSync(draft, path);
  return true;
}

function read(path: string): Buffer | null {
  try {
    return readFileSync(path);
  } catch {
    return null;
  }
}
