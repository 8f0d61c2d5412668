import { spawn } from 'node:child_process';
import { cp, mkdir, readdir, rename, rm, stat, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { hashOf } from '../lib/cached';
import { pathsBelow } from '../lib/files';

/** Outside of the tree, which others watch and search. */
const TREES = join(tmpdir(), `trees-${hashOf(resolve())}`);
const FOLDERS = ['src', 'assets', 'world', 'tools', 'tests/driver', 'public', '.ui'];
const FILES = ['index.html', 'package.json', 'package-lock.json', 'tsconfig.json', 'vite.config.ts'];
/** The same for all copies. */
const SHARED = ['node_modules', '.cache'];
const FRESH_MS = 3 * 60_000;
const KEPT = 3;

/** A copy of the tree as it is now, to be kept once the game has started from it. */
export interface Copy {
  keep(): Promise<void>;
  drop(): Promise<void>;
}

/** Nothing while the last one is fresh enough. */
export async function copyNow(): Promise<Copy | null> {
  const time = Date.now();
  const [last] = await goodTrees();
  if (time - Number(last ?? 0) < FRESH_MS) return null;
  const draft = join(TREES, `draft.${process.pid}`);
  const drop = (): Promise<void> => rm(draft, { recursive: true, force: true });
  try {
    await copyTree('.', draft);
  } catch {
    // A file went away meanwhile: the next one copies.
    await drop();
    return null;
  }
  return {
    async keep() {
      await rename(draft, join(TREES, String(time)));
      await forgetOld();
    },
    drop,
  };
}

/** Runs a tool in the tree from which the game last started, with what belongs to some features as it is now. */
export async function runInGoodTree(features: readonly string[], args: readonly string[]): Promise<void> {
  const [last] = await goodTrees();
  if (!last) return;
  const time = new Date(Number(last)).toTimeString().slice(0, 8);
  console.error(`So this is the game of ${time}, with only ${features.join(', ') || 'nothing'} as it is now.`);
  const tree = join(TREES, `run.${process.pid}`);
  try {
    await copyTree(join(TREES, last), tree);
    for (const path of filesOf(features)) await cp(path, join(tree, path)).catch(() => {});
    const tool = spawn(process.execPath, ['tools/run.mjs', ...args], { cwd: tree, stdio: 'inherit' });
    process.exitCode = await new Promise<number>((done) => tool.once('exit', (code) => done(code ?? 1)));
  } finally {
    await rm(tree, { recursive: true, force: true });
  }
}

/** A feature lies in one folder, as the frames do; its activities have files of their own. */
const filesOf = (features: readonly string[]): string[] =>
  [...pathsBelow('src'), ...pathsBelow('world/activities')].filter((path) =>
    features.some((feature) =>
      new RegExp(`^(src/(features/[^/]+/|kit/)?${feature}/|world/activities/${feature}\\d*\\.)`).test(path),
    ),
  );

/** Also what somebody left who was stopped. */
async function forgetOld(): Promise<void> {
  const kept = (await goodTrees()).slice(0, KEPT);
  for (const name of await readdir(TREES)) {
    // Others take pictures at the same time, and may have dropped theirs meanwhile.
    const { birthtimeMs = Date.now() } = (await stat(join(TREES, name)).catch(() => null)) ?? {};
    const isOld = Date.now() - birthtimeMs > FRESH_MS * KEPT;
    if (isOld && !kept.includes(name)) await rm(join(TREES, name), { recursive: true, force: true });
  }
}

/** By the time at which they were copied, the newest first. */
const goodTrees = async (): Promise<string[]> =>
  (await readdir(TREES).catch(() => []))
    .filter((name) => /^\d+$/.test(name))
    .sort()
    .reverse();

async function copyTree(from: string, to: string): Promise<void> {
  await mkdir(to, { recursive: true });
  for (const path of [...FOLDERS, ...FILES]) await cp(join(from, path), join(to, path), { recursive: true });
  for (const path of SHARED) await symlink(resolve(path), join(to, path), 'junction');
}
