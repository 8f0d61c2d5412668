import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { readdir, readFile, rename, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { build, type Plugin } from 'vite';
import { readResource } from '../resources/readResource';
import { generateLayouts } from '../ui/generate';
import { filesBelow, pathsBelow } from './files';
import { progress } from './terminal';

const CACHE_DIR = '.cache/client';
/** Maximum number of cached builds: one for each mode, and some more for other people who work in this folder. */
const MAX_CACHED_BUILDS = 8;
const SOURCES = ['src', '.ui', 'assets', 'public'];
const SETTINGS = [
  'index.html',
  'vite.config.ts',
  'tools/lib/slimPixi.ts',
  'tools/lib/chunkPreload.ts',
  'tools/lib/inlineConstants.ts',
  'tsconfig.json',
  'package.json',
  'package-lock.json',
];

/** Reads a file that the client requests. Returns null if the file doesn't exist. */
export type ClientFileReader = (path: string) => Promise<Buffer | null>;

interface ClientOptions {
  /** "play" includes the test driver, "shot" also all scenes for screenshots. "production" is for operators. */
  mode?: 'play' | 'shot' | 'production';
  plugins?: Plugin[];
}

/** Returns a function that reads any file that the game requests. For playing and testing on this machine. */
export async function clientFileReader(options: ClientOptions = {}): Promise<ClientFileReader> {
  const page = await builtPage(options);
  return async (path) => page.get(path) ?? readResource(path);
}

/** Files of the built game client. Builds the client again only if a source file has changed. */
async function builtPage({ mode = 'play', plugins = [] }: ClientOptions): Promise<ReadonlyMap<string, Buffer>> {
  await generateLayouts();
  const folder = join(CACHE_DIR, [fingerprint(), mode, ...plugins.map(({ name }) => name)].join('-'));
  if (!existsSync(folder)) {
    const draft = `${folder}.${process.pid}`;
    await progress.of('Building the game', () =>
      build({ mode, plugins, logLevel: 'error', build: { outDir: draft, minify: mode === 'production' } }),
    );
    // Another process may have finished the same build first.
    await rename(draft, folder).catch(() => rm(draft, { recursive: true }));
    await deleteOldBuilds();
  }
  return readFolder(folder);
}

/**
 * Whether a file is part of the build. In assets/, only TypeScript files are: the server sends the others separately.
 */
const isSource = (file: string): boolean =>
  !file.endsWith('.test.ts') && (!file.startsWith('assets/') || file.endsWith('.ts'));

function fingerprint(): string {
  const given = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'));
  const hash = createHash('sha256').update(JSON.stringify(given.sort()));
  const sources = SOURCES.flatMap((folder) => pathsBelow(folder)).filter(isSource);
  for (const path of [...SETTINGS, ...sources]) hash.update(path).update(readFileSync(path));
  return hash.digest('hex').slice(0, 16);
}

async function deleteOldBuilds(): Promise<void> {
  const names = (await readdir(CACHE_DIR)).filter((name) => !name.includes('.'));
  const ages = await Promise.all(
    names.map(async (name) => ({ name, time: (await stat(join(CACHE_DIR, name))).mtimeMs })),
  );
  const old = ages.sort((a, b) => b.time - a.time).slice(MAX_CACHED_BUILDS);
  for (const { name } of old) await rm(join(CACHE_DIR, name), { recursive: true, force: true });
}

/** Reads all files below a folder. The keys are paths relative to the folder. */
export async function readFolder(folder: string): Promise<ReadonlyMap<string, Buffer>> {
  const paths = filesBelow(folder);
  return new Map(await Promise.all(paths.map(async (path) => [path, await readFile(join(folder, path))] as const)));
}
