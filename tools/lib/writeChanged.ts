import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/** Writes by rename, and only what is new, so that several people and watchers can share one tree. */
export async function writeChanged(path: string, content: string | Uint8Array): Promise<boolean> {
  const data = Buffer.from(content as Uint8Array);
  if (read(path)?.equals(data)) return false;
  mkdirSync(dirname(path), { recursive: true });
  const draft = `${path}.${process.pid}.${Math.random().toString(36).slice(2)}`;
  writeFileSync(draft, data);
  try {
    renameSync(draft, path);
  } catch (error) {
    rmSync(draft);
    // Windows replaces no file that somebody has open: most often another process, which has just written the same.
    if (!read(path)?.equals(data)) throw error;
  }
  return true;
}

function read(path: string): Buffer | null {
  try {
    return readFileSync(path);
  } catch {
    return null;
  }
}
