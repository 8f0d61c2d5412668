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
import { isOwn, MAPPED, ROOT, scriptOf } from './scripts';

class Evaluator extends ESModulesEvaluator {
  /** The map is looked up in what was fetched. As a part of the code, it would be read each time. */
  override runInlinedModule(context: ModuleRunnerContext, code: string): Promise<void> {
    return super.runInlinedModule(context, code.slice(0, code.lastIndexOf(MAPPED)));
  }

  /** As Vitest does it, so that everybody has the same. */
  override runExternalModule(path: string): Promise<unknown> {
    return import(path);
  }
}
const evaluator = new Evaluator();

async function fetchModule(url: string): Promise<object> {
  const file = (url.startsWith('file:') ? fileURLToPath(url) : url).replaceAll('\\', '/');
  if (!isOwn(file)) return { externalize: url, type: 'builtin' };
  return { code: await scriptOf(file, evaluator.startOffset), file, id: file, url: file, invalidate: false };
}

/** Runs the modules of the game and its tests, and asks nobody but the disk for them. Each has a game of its own. */
export function newModules(): ModuleRunner {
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
        glob: (pattern: string, options?: { eager?: boolean }) => globbed(modules, pattern, file, options?.eager),
      }),
    },
    evaluator,
  );
  return modules;
}

/** What Vite makes of import.meta.glob. */
async function globbed(
  modules: ModuleRunner,
  pattern: string,
  importer: string,
  isEager = false,
): Promise<Record<string, unknown>> {
  const isAbsolute = pattern.startsWith('/');
  const place = isAbsolute ? ROOT : posix.dirname(importer);
  const whole = posix.join(place, pattern);
  const start = whole.search(/[^/]*[*{]/);
  const folder = whole.slice(0, start);
  const wanted = asRegExp(whole.slice(start));
  const found: Record<string, unknown> = {};
  for (const name of await filesBelow(folder)) {
    if (!wanted.test(name)) continue;
    const file = folder + name;
    const load = (): Promise<unknown> => modules.import(file);
    found[isAbsolute ? file.slice(ROOT.length) : posix.relative(place, file)] = isEager ? await load() : load;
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
