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
  writeFileSync(file, `${process.pid} ${beginningOf(process.pid)}`);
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
  let pid = 0;
  try {
    const [number, beginning] = readFileSync(file, 'utf8').split(' ');
    pid = Number(number);
    if (pid === process.pid) return own.has(file) ? pid : undefined;
    // Since then another process may have got that number.
    if (beginning && beginning !== beginningOf(pid)) return undefined;
    process.kill(pid, 0);
    return pid;
  } catch (error) {
    // It runs, but belongs to another person.
    return (error as NodeJS.ErrnoException).code === 'EPERM' ? pid : undefined;
  }
}

/** When a process began, in the system's own measure. Empty where nobody tells, and once it has ended. */
function beginningOf(pid: number): string {
  try {
    const [, facts = ''] = readFileSync(`/proc/${pid}/stat`, 'utf8').split(') ');
    // A killed one stays listed until its parent takes note.
    return facts.startsWith('Z') ? '' : (facts.split(' ')[19] ?? '');
  } catch {
    return '';
  }
}
