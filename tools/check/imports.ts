import { posix } from 'node:path';
import { parseSync } from 'vite';
import { hashFolders, pathsBelow } from '../lib/files';
import { mapFilesCached } from '../lib/mapFilesCached';
import { type Use, usesWhileLoading } from './usesWhileLoading';

/** Lowest layers. They import no other layer, and all `LAYERS` may import them. */
const BASE_LAYERS = ['engine', 'protocol'] as const;
/** Higher layers, the lowest first. Each may import `BASE_LAYERS` and all layers listed before. */
const LAYERS = ['framework', 'data', 'kit', 'platform', 'features', 'boot'] as const;
const MAY_IMPORT: Readonly<Record<string, readonly string[]>> = {
  engine: [],
  protocol: [],
  assets: [],
  ...Object.fromEntries(LAYERS.map((room, i) => [room, [...BASE_LAYERS, ...LAYERS.slice(0, i), 'assets', 'ui']])),
  world: ['protocol', 'assets', 'framework', 'data', 'features'],
};
/** Client files that the local game server may import, such as game rules: this avoids duplicate formulas. */
const SHARED_WITH_WORLD =
  /^src\/(data\/(ref\/(table|countedActions|joinRows|rows)|item\/rewardText)\.ts$|framework\/(enums\/|util\/(textLength|blockedWords|randomInts|pickRandom)\.ts$))|\/(tables|\w+Rules|\w+RefMgr)\.ts$/;

/**
 * Files of a feature that may import views statically. Other files, such as proxies, may not: the code of a view is
 * loaded only when the view first opens.
 */
const MAY_IMPORT_VIEWS = /^src\/features\/([^/]+\/[^/]+\/(index|ways|samples)\.ts$|.*\/view\/)/;

/** The only file outside of assets/ that assets/ may import. Declares the format of frame animations. */
const SHARED_WITH_ASSETS = 'src/engine/ani/frames.ts';

interface Request {
  /** Imported path or package, as written in the code. */
  readonly request: string;
  readonly line: number;
  /** Whether the import is type-only, and thus doesn't exist at run time. */
  readonly isType: boolean;
  /** Whether the import is dynamic: `import()` loads the module only when that code runs. */
  readonly later: boolean;
}

/** Imports of a module, and the imported values that it uses while it loads. */
export interface ModuleImports {
  readonly requests: readonly Request[];
  readonly uses: readonly (Use & { readonly line: number })[];
}

interface Import extends Request {
  readonly from: string;
}

interface Module {
  readonly path: string;
  readonly imports: readonly Import[];
  readonly uses: ModuleImports['uses'];
  /** ID of the module's import cycle: the same for all modules that import each other, directly or not. */
  circle: number;
}

/** Returns violations of the import rules as "path:line message". Paths are relative to the repository. */
export function checkImports(files: ReadonlyMap<string, ModuleImports>): string[] {
  const modules = modulesOf(files);
  numberImportCycles(modules);
  return [...modules.values()]
    .filter((module) => !mayImportAll(module.path))
    .flatMap((module) => [...findWrongImports(module), ...findWrongUses(module, modules)]);
}

/** Paths of a module and of all modules that load together with it, through static imports. */
export function modulesLoadedWith(path: string, files: ReadonlyMap<string, ModuleImports>): string[] {
  const modules = modulesOf(files);
  const found = new Set([path]);
  for (const one of found) {
    for (const next of modules.get(one)?.imports ?? []) if (!next.isType && !next.later) found.add(next.from);
  }
  return [...found].filter((one) => modules.has(one));
}

function modulesOf(files: ReadonlyMap<string, ModuleImports>): Map<string, Module> {
  const modules = new Map<string, Module>();
  for (const [path, { requests, uses }] of files) {
    const imports = requests.flatMap((one) => {
      const from = resolve(path, one.request, files);
      return from ? [{ ...one, from }] : [];
    });
    modules.set(path, { path, imports, uses, circle: 0 });
  }
  return modules;
}

export function parseImports(source: string, path: string): ModuleImports {
  const parsed = parseSync(path, source);
  const requests: Request[] = [];
  const add = (request: string, start: number, more: { isType: boolean; later: boolean }): void =>
    void requests.push({ request, line: lineAt(source, start), ...more });
  const { staticImports, staticExports, dynamicImports } = parsed.module;
  for (const { start, moduleRequest } of staticImports) {
    add(moduleRequest.value, start, { isType: /^import type\b/.test(source.slice(start, start + 12)), later: false });
  }
  for (const { start, entries } of staticExports) {
    const request = entries[0]?.moduleRequest?.value;
    if (request) add(request, start, { isType: entries.every((entry) => entry.isType), later: false });
  }
  for (const { start, moduleRequest } of dynamicImports) {
    const request = /^['"`](.*)['"`]$/.exec(source.slice(moduleRequest.start, moduleRequest.end))?.[1];
    if (request) add(request, start, { isType: false, later: true });
  }
  return { requests, uses: usesWhileLoading(parsed).map((use) => ({ ...use, line: lineAt(source, use.start) })) };
}

/** Resolves an import to a file path or a package name. Returns null if it isn't code. */
function resolve(importer: string, request: string, files: { has(path: string): boolean }): string | null {
  const own = /^#(\w+)\/(.+)$/.exec(request);
  if (own) return `${folderOf(own[1]!)}/${own[2]}.ts`;
  if (!request.startsWith('.')) return request;
  const path = posix.join(posix.dirname(importer), request);
  return [`${path}.ts`, path].find((file) => files.has(file)) ?? null;
}

const folderOf = (name: string): string =>
  ({ ui: '.ui', assets: 'assets', world: 'world', tests: 'tests', tools: 'tools' })[name] ?? `src/${name}`;

/** Matches the server code of a feature, which is in the feature's own `world` folder. */
const FEATURE_WORLD = /^src\/features\/[^/]+\/[^/]+\/world\//;

function layerOf(path: string): string {
  if (FEATURE_WORLD.test(path)) return 'world';
  const [first = '', second = ''] = path.split('/');
  return first === 'src' ? second : first.replace('.', '');
}

/** Tests, tools, scripts that write design tables, and generated layouts may import everything. */
const mayImportAll = (path: string): boolean => /^(tests|tools|\.ui)\/|\/rows\/|\.test\.ts$/.test(path);

function findWrongImports({ path, imports }: Module): string[] {
  const room = layerOf(path);
  return imports.flatMap((one) => {
    const { from, line } = one;
    const wrong = from.includes('.ts') ? (layerError(room, from) ?? viewError(path, one)) : packageError(room, from);
    return wrong ? [`${path}:${line} ${wrong}`] : [];
  });
}

function viewError(path: string, { from, isType, later }: Import): string | null {
  const isView = /^src\/features\/.*\/view\//.test(from);
  if (!isView || isType || later || !path.startsWith('src/features/') || MAY_IMPORT_VIEWS.test(path)) return null;
  return `only index.ts, ways.ts, samples.ts and views may import ${from}, unless as a type or dynamically`;
}

function layerError(room: string, from: string): string | null {
  const target = layerOf(from);
  if (room === 'assets' && from === SHARED_WITH_ASSETS) return null;
  if (from.startsWith('src/features/') && from.endsWith('/index.ts') && room !== 'boot') {
    return `only src/boot may import ${from}`;
  }
  if (target !== room && !MAY_IMPORT[room]?.includes(target)) return `"${room}" may not import ${from}`;
  if (room === 'world' && ['framework', 'data', 'features'].includes(target) && !SHARED_WITH_WORLD.test(from)) {
    return `the local server may import only tables, enums and rules of the client, not ${from}`;
  }
  return null;
}

function packageError(room: string, name: string): string | null {
  return name.startsWith('pixi.js') && room !== 'engine' ? `only src/engine may import ${name}` : null;
}

/**
 * Reports imported values that a module may not use while it loads. Values from its own import cycle may still be
 * undefined then. From other game features, only base classes, table declarations and game rules are allowed, so that
 * features can import each other freely.
 */
function findWrongUses(module: Module, modules: ReadonlyMap<string, Module>): string[] {
  const near = module.imports.filter(({ from, isType, later }) => {
    const other = modules.get(from);
    return other && !isType && !later && (other.circle === module.circle || isOtherFeature(module.path, from));
  });
  if (near.length === 0) return [];
  const suspects = new Set(near.map(({ from }) => from));
  return module.uses.flatMap((use) => {
    const from = resolve(module.path, use.request, modules);
    if (!from || !suspects.has(from)) return [];
    const wrong = useError(module, modules.get(from)!, use);
    return wrong ? [`${module.path}:${use.line} ${wrong}`] : [];
  });
}

function useError(module: Module, other: Module, { name, isBase }: Use): string | null {
  if (other.circle === module.circle) {
    const what = isBase ? `extends ${name}` : `uses ${name} while the module loads`;
    return `${what}, but is in an import cycle with ${other.path}`;
  }
  // Tables and rules are safe to use while a module loads: they import only other tables, rules and basic code.
  return isBase || /\/(?:tables|\w+Rules|\w+RefMgr)\.ts$/.test(other.path)
    ? null
    : `uses ${name} of another feature while the module loads. Use it in a function instead`;
}

function isOtherFeature(a: string, b: string): boolean {
  const [one, other] = [a, b].map((path) => /^src\/features\/[^/]+\/[^/]+\//.exec(path)?.[0]);
  return Boolean(one && other && one !== other);
}

/**
 * Gives all modules of an import cycle the same number. Uses Tarjan's algorithm for strongly connected components,
 * without recursion, because import chains are long.
 */
function numberImportCycles(modules: ReadonlyMap<string, Module>): void {
  const order = new Map<Module, number>();
  const low = new Map<Module, number>();
  const open: Module[] = [];
  const isOpen = new Set<Module>();
  const next = (module: Module): Module[] =>
    module.imports.filter((i) => !i.isType && !i.later).flatMap((i) => modules.get(i.from) ?? []);
  const enter = (module: Module): { module: Module; rest: Module[] } => {
    order.set(module, order.size + 1);
    low.set(module, order.size);
    open.push(module);
    isOpen.add(module);
    return { module, rest: next(module) };
  };
  for (const start of modules.values()) {
    if (order.has(start)) continue;
    const path = [enter(start)];
    while (path.length > 0) {
      const { module, rest } = path.at(-1)!;
      const other = rest.pop();
      if (other) {
        if (!order.has(other)) path.push(enter(other));
        else if (isOpen.has(other)) low.set(module, Math.min(low.get(module)!, order.get(other)!));
        continue;
      }
      path.pop();
      const parent = path.at(-1)?.module;
      if (parent) low.set(parent, Math.min(low.get(parent)!, low.get(module)!));
      if (low.get(module) !== order.get(module)) continue;
      for (let member: Module | undefined; member !== module; ) {
        member = open.pop()!;
        isOpen.delete(member);
        member.circle = order.get(module)!;
      }
    }
  }
}

const lineAt = (source: string, offset: number): number => source.slice(0, offset).split('\n').length;

export function readAllImports(): Promise<Map<string, ModuleImports>> {
  const code = ['src', 'world', 'assets', '.ui'].flatMap((folder) => pathsBelow(folder, /\.ts$/));
  return mapFilesCached('imports', code, hashFolders(['tools/check']), parseImports);
}
