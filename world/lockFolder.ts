import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Thrown when another running server uses the data folder. */
export class FolderInUseError extends Error {}

const ownLocks = new Set<string>();

/** Locks a data folder, so that no other server uses it. Returns a function that releases the lock. */
export function lockFolder(folder: string): () => void {
  const file = join(folder, 'world.lock');
  mkdirSync(folder, { recursive: true });
  const holder = holderOf(file);
  if (holder) {
    throw new FolderInUseError(
      `Another server (process ${holder}) uses the folder ${folder}. Stop it first. If it isn't running, delete ${file}.`,
    );
  }
  writeFileSync(file, `${process.pid} ${startTimeOf(process.pid)}`);
  ownLocks.add(file);
  return () => {
    ownLocks.delete(file);
    try {
      rmSync(file);
    } catch {
      // The data folder may have been deleted. If the lock file can't be removed, it is ignored once this process has
      // ended.
    }
  };
}

/** Id of the process that holds a lock, or undefined if that process has ended. */
function holderOf(file: string): number | undefined {
  let pid = 0;
  try {
    const [number, beginning] = readFileSync(file, 'utf8').split(' ');
    pid = Number(number);
    if (pid === process.pid) return ownLocks.has(file) ? pid : undefined;
    // A different start time means that the lock's process has ended, and that another process now has the same id.
    if (beginning && beginning !== startTimeOf(pid)) return undefined;
    process.kill(pid, 0);
    return pid;
  } catch (error) {
    // `EPERM`: the process runs, but belongs to another user.
    return (error as NodeJS.ErrnoException).code === 'EPERM' ? pid : undefined;
  }
}

/**
 * Start time of a process, in clock ticks since the system booted. Empty if the process has ended, or if the system has
 * no `/proc`.
 */
function startTimeOf(pid: number): string {
  try {
    const [, facts = ''] = readFileSync(`/proc/${pid}/stat`, 'utf8').split(') ');
    // A killed process stays listed as a zombie ("Z") until its parent has read its exit status.
    return facts.startsWith('Z') ? '' : (facts.split(' ')[19] ?? '');
  } catch {
    return '';
  }
}
