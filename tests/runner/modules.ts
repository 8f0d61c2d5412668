import { posix } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { CustomPayload } from 'vite';
import {
  createDefaultImportMeta,
  ESModulesEvaluator,
  ModuleRunner,
  type ModuleRunnerContext,
} from 'vite/module-runner';
import { filesBelow } from '../../tools/lib/files';
import { isProjectFile, PROJECT_DIR, SOURCE_MAP_MARKER, transformModule } from './scripts';

class Evaluator extends ESModulesEvaluator {
  /**
   * Removes the source map from a module's code, because the JavaScript engine would spend time on parsing it. The
   * module runner reads the map from the fetched module instead.
   */
  override runInlinedModule(context: ModuleRunnerContext, code: string): Promise<void> {
    return super.runInlinedModule(context, code.slice(0, code.lastIndexOf(SOURCE_MAP_MARKER)));
  }

  /** Imports packages like Vitest does, so that tests and Vitest share one instance of each package. */
  override runExternalModule(path: string): Promise<unknown> {
    return import(path);
  }
}
const evaluator = new Evaluator();

async function fetchModule(url: string): Promise<object> {
  const file = (url.startsWith('file:') ? fileURLToPath(url) : url).replaceAll('\\', '/');
  if (!isProjectFile(file)) return { externalize: url, type: 'builtin' };
  return { code: await transformModule(file, evaluator.startOffset), file, id: file, url: file, invalidate: false };
}

/** Creates a module runner that reads modules from disk. Each runner has its own instance of the game. */
export function createModuleRunner(): ModuleRunner {
  const modules = new ModuleRunner(
    {
      hmr: false,
      transport: {
        invoke: async (payload) => {
          const { name, data } = (payload as CustomPayload).data;
          return { result: name === 'fetchModule' ? await fetchModule(data[0]) : [] };
        },
      },
      createImportMeta: (file) => ({
        ...createDefaultImportMeta(file),
        env: { MODE: 'test' } as ImportMetaEnv,
        glob: (pattern: string, options?: { eager?: boolean }) => importGlob(modules, pattern, file, options?.eager),
      }),
    },
    evaluator,
  );
  return modules;
}

/** Implements `import.meta.glob`, which Vite otherwise replaces at build time. */
async function importGlob(
  modules: ModuleRunner,
  pattern: string,
  importer: string,
  isEager = false,
): Promise<Record<string, unknown>> {
  const isAbsolute = pattern.startsWith('/');
  const place = isAbsolute ? PROJECT_DIR : posix.dirname(importer);
  const whole = posix.join(place, pattern);
  const start = whole.search(/[^/]*[*{]/);
  const folder = whole.slice(0, start);
  const wanted = asRegExp(whole.slice(start));
  const found: Record<string, unknown> = {};
  for (const name of await filesBelow(folder)) {
    if (!wanted.test(name)) continue;
    const file = folder + name;
    const load = (): Promise<unknown> => modules.import(file);
    found[isAbsolute ? file.slice(PROJECT_DIR.length) : posix.relative(place, file)] = isEager ? await load() : load;
  }
  return found;
}

const IN_PATTERNS: Readonly<Record<string, string>> = {
  '**/': '(?:.*/)?',
  '*': '[^/]*',
  '{': '(?:',
  ',': '|',
  '}': ')',
  '.': '\\.',
};
const asRegExp = (pattern: string): RegExp =>
  new RegExp(`^${pattern.replace(/\*\*\/|[*{,}.]/g, (part) => IN_PATTERNS[part]!)}$`);
