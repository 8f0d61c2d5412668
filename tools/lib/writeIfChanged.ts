import { randomUUID } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/** Writes a file if its content has changed, and returns whether it did. No process ever reads an incomplete file. */
export async function writeIfChanged(path: string, content: string | Uint8Array): Promise<boolean> {
  const data = Buffer.from(content as Uint8Array);
  if (read(path)?.equals(data)) return false;
  mkdirSync(dirname(path), { recursive: true });
  const draft = `${path}.${randomUUID()}`;
  writeFileSync(draft, data);
  try {
    renameSync(draft, path);
  } catch (error) {
    rmSync(draft);
    // Windows can't replace an open file. Ignore this error if another process has just written the same content.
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
