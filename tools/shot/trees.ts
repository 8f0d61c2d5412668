import { spawn } from 'node:child_process';
import { cp, mkdir, readdir, rename, rm, stat, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { hashOf } from '../lib/cached';
import { pathsBelow } from '../lib/files';

/** Folder for copies of the source files. It is outside the work tree, so that file watchers and searches ignore it. */
const COPIES_DIR = join(tmpdir(), `trees-${hashOf(resolve())}`);
const FOLDERS = ['src', 'assets', 'world', 'tools', 'tests/driver', 'public', '.ui'];
const FILES = ['index.html', 'package.json', 'package-lock.json', 'tsconfig.json', 'vite.config.ts'];
const LINKED_FOLDERS = ['node_modules', '.cache'];
const FRESH_MS = 3 * 60_000;
const MAX_COPIES = 3;

/** New copy of the work tree. Call `keep` if the game works with these files, or `drop` to delete the copy. */
export interface TreeCopy {
  keep(): Promise<void>;
  drop(): Promise<void>;
}

/** Copies the work tree. Returns null if the last copy is less than three minutes old, or if copying failed. */
export async function copyWorkTree(): Promise<TreeCopy | null> {
  const time = Date.now();
  const [last] = await listCopies();
  if (time - Number(last ?? 0) < FRESH_MS) return null;
  const draft = join(COPIES_DIR, `draft.${process.pid}`);
  const drop = (): Promise<void> => rm(draft, { recursive: true, force: true });
  try {
    await copyTree('.', draft);
  } catch {
    // A file was deleted during the copy. The next run will copy again.
    await drop();
    return null;
  }
  return {
    async keep() {
      await rename(draft, join(COPIES_DIR, String(time)));
      await deleteOldCopies();
    },
    drop,
  };
}

/** Runs a tool in the last source copy that worked, but with the current files of the game features `features`. */
export async function runInLastWorkingCopy(features: readonly string[], args: readonly string[]): Promise<void> {
  const [last] = await listCopies();
  if (!last) return;
  const time = new Date(Number(last)).toTimeString().slice(0, 8);
  console.error(
    `The current code failed. Using the last working copy (${time}) with your current files of: ${features.join(', ') || 'no feature'}`,
  );
  const tree = join(COPIES_DIR, `run.${process.pid}`);
  try {
    await copyTree(join(COPIES_DIR, last), tree);
    for (const path of filesOf(features)) await cp(path, join(tree, path)).catch(() => {});
    const tool = spawn(process.execPath, ['tools/run.mjs', ...args], { cwd: tree, stdio: 'inherit' });
    process.exitCode = await new Promise<number>((done) => tool.once('exit', (code) => done(code ?? 1)));
  } finally {
    await rm(tree, { recursive: true, force: true });
  }
}

/** Paths of all files of the given game features, in `src` and `world/activities`. */
const filesOf = (features: readonly string[]): string[] =>
  [...pathsBelow('src'), ...pathsBelow('world/activities')].filter((path) =>
    features.some((feature) =>
      new RegExp(`^(src/(features/[^/]+/|kit/)?${feature}/|world/activities/${feature}\\d*\\.)`).test(path),
    ),
  );

/** Deletes incomplete copies of interrupted runs, and all complete copies except the newest `MAX_COPIES`. */
async function deleteOldCopies(): Promise<void> {
  const kept = (await listCopies()).slice(0, MAX_COPIES);
  for (const name of await readdir(COPIES_DIR)) {
    // Another process may have deleted this folder since the folder list was read.
    const { birthtimeMs = Date.now() } = (await stat(join(COPIES_DIR, name)).catch(() => null)) ?? {};
    const isOld = Date.now() - birthtimeMs > FRESH_MS * MAX_COPIES;
    if (isOld && !kept.includes(name)) await rm(join(COPIES_DIR, name), { recursive: true, force: true });
  }
}

/**
 * Folder names of all copies from which the game has started, newest first. Each name is the copy's time in
 * milliseconds.
 */
const listCopies = async (): Promise<string[]> =>
  (await readdir(COPIES_DIR).catch(() => []))
    .filter((name) => /^\d+$/.test(name))
    .sort()
    .reverse();

async function copyTree(from: string, to: string): Promise<void> {
  await mkdir(to, { recursive: true });
  for (const path of [...FOLDERS, ...FILES]) await cp(join(from, path), join(to, path), { recursive: true });
  for (const path of LINKED_FOLDERS) await symlink(resolve(path), join(to, path), 'junction');
}
