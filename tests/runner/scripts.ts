import { posix, resolve } from 'node:path';
import type { Rolldown } from 'vite';
import { fileStamp, readText } from '../../tools/lib/files';
import { writeIfChanged } from '../../tools/lib/writeIfChanged';

const CACHE = '.cache/scripts';
export const PROJECT_DIR = resolve('').replaceAll('\\', '/');
const { imports } = JSON.parse(readText('package.json')) as { imports: Record<string, string> };
/** Times and sizes of the files that affect all compiled modules. A change of one file invalidates the cache. */
const CACHE_VERSION = ['tests/runner/scripts.ts', 'tsconfig.json', 'package.json', 'package-lock.json']
  .map(fileStamp)
  .join(' ');

const REQUEST = /(?<=__vite_ssr_(?:dynamic_)?import__\(")[#.][^"]*/g;

/**
 * Names of the source map comments. Composed of parts, because tools would take the complete names for source map
 * comments of this file.
 */
const [NAME, MAP] = ['source', 'sourceMapping'].map((what) => `${what}URL`);

/** Marks the start of the source map comment in transformed code. */
export const SOURCE_MAP_MARKER = '\n//# sourceMappingSource=vite-generated';

/** Whether a file belongs to the project itself, not to an installed package. */
export const isProjectFile = (path: string): boolean =>
  path.startsWith(PROJECT_DIR) && !path.includes('/node_modules/');

/**
 * Compiles a TypeScript file for Vite's module runner. The runner inserts `startLine` lines before the code, so the
 * source map is shifted by as many.
 */
export async function transformModule(file: string, startLine: number): Promise<string> {
  const head = `// ${fileStamp(file)} ${CACHE_VERSION}\n`;
  const kept = `${CACHE}${file.slice(PROJECT_DIR.length)}`;
  const old = textOf(kept);
  if (old.startsWith(head)) return old.slice(head.length);
  const script = await translate(readText(file), file, startLine);
  await writeIfChanged(kept, head + script);
  return script;
}

function textOf(path: string): string {
  try {
    return readText(path);
  } catch {
    return '';
  }
}

async function translate(source: string, file: string, startLine: number): Promise<string> {
  const { moduleRunnerTransform, transformWithOxc } = await import('vite');
  const { code: plain, map: fromSource } = await transformWithOxc(source, file);
  const result = await moduleRunnerTransform(plain, fromSource as Rolldown.SourceMap, file, source);
  if (!result) throw new Error(`Vite could not transform ${file}`);
  const code = result.code
    .replace(REQUEST, (request) => resolveImport(request, file))
    .replaceAll('__vite_ssr_import_meta__.glob(', 'await __vite_ssr_import_meta__.glob(');
  const mappings = ';'.repeat(startLine) + result.map?.mappings;
  const map = { version: 3, sources: [file], names: [], mappings };
  return `${code}
//# ${NAME}=${file}${SOURCE_MAP_MARKER}
//# ${MAP}=data:application/json;base64,${Buffer.from(JSON.stringify(map)).toString('base64')}
`;
}

/** Resolves an import to the path of a project file. */
function resolveImport(request: string, importer: string): string {
  const [room, ...rest] = request.split('/');
  const path = request.startsWith('#')
    ? posix.join(PROJECT_DIR, imports[`${room}/*`]!.replace('*', rest.join('/')))
    : posix.join(posix.dirname(importer), request);
  return /\.\w+$/.test(path) ? path : `${path}.ts`;
}
