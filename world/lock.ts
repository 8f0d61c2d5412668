import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Somebody else's world keeps its players here. */
export class FolderInUse extends Error {}

const own = new Set<string>();

/** Keeps a folder for this world alone, until the returned function is called. */
export function lock(folder: string): () => void {
  const file = join(folder, 'world.lock');
  mkdirSync(folder, { recursive: true });
  const holder = holderOf(file);
  if (holder) {
    throw new FolderInUse(`Another world (process ${holder}) plays in ${folder}. End it first, or remove ${file}.`);
  }
  writeFileSync(file, String(process.pid));
  own.add(file);
  return () => {
    own.delete(file);
    try {
      rmSync(file);
    } catch {
      // The folder may be gone; and a lock without its process holds nobody up.
    }
  };
}

/** The process that holds a lock; nothing when it ended without giving the lock back. */
function holderOf(file: string): number | undefined {
  try {
    const pid = Number(readFileSync(file, 'utf8'));
    if (pid === process.pid) return own.has(file) ? pid : undefined;
    process.kill(pid, 0);
    return pid;
  } catch (error) {
    // It runs, but belongs to another person.
    return (error as NodeJS.ErrnoException).code === 'EPERM' ? Number(readFileSync(file, 'utf8')) : undefined;
  }
}
