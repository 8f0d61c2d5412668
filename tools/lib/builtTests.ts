import { dirname, join, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build, type Plugin } from 'vite';

const BY_PATH = '/modules-by-path.js';
/** What is imported by a path that code puts together. */
const ASKED = ['/world/features/*.ts', '/src/**/tables.ts', '/src/**/samples.ts', '!**/*.test.ts'];
const COMPUTED_IMPORT = /\bimport\((?=(?:\/\*.*?\*\/ ?)?(?:path\b|pathToFileURL\())/g;

/** Modules still find their own folders, and each other. */
const inPlace: Plugin = {
  name: 'in-place',
  resolveId: (id) => (id === BY_PATH ? id : null),
  load: (id) =>
    id === BY_PATH
      ? `import { relative } from 'node:path';
import { fileURLToPath } from 'node:url';
const modules = import.meta.glob(${JSON.stringify(ASKED)});
export const importPath = (at) =>
  modules['/' + relative('', at.startsWith('file:') ? fileURLToPath(at) : at).replaceAll('\\\\', '/')]();`
      : null,
  transform: {
    order: 'pre',
    filter: { id: { include: /\.ts$/, exclude: /node_modules/ } },
    handler(code, id) {
      const placed = code
        .replace(/import\.meta\.dirname/g, JSON.stringify(dirname(id)))
        .replace(/import\.meta\.url/g, JSON.stringify(pathToFileURL(id).href))
        .replace(COMPUTED_IMPORT, 'importPath(');
      if (placed === code) return null;
      const head = placed.includes('importPath(') ? `import { importPath } from '${BY_PATH}'; ` : '';
      return { code: head + placed, map: null };
    },
  },
};

/**
 * Writes tests, and the game as one script that all of them import: each process would otherwise ask for thousands of
 * modules one by one. A module still runs only when somebody imports it.
 */
export async function buildTests(tests: readonly string[], folder: string): Promise<void> {
  const entries = new Set(tests.map((test) => resolve(test)));
  await build({
    configFile: false,
    mode: 'test',
    logLevel: 'error',
    publicDir: false,
    plugins: [inPlace],
    resolve: { alias: { 'pixi.js': resolve('node_modules/pixi.js/dist/pixi.mjs') } },
    build: {
      ssr: true,
      outDir: folder,
      emptyOutDir: true,
      minify: false,
      sourcemap: true,
      rolldownOptions: {
        treeshake: false,
        input: Object.fromEntries([...entries].map((path) => [relative('', path).replace(/\.ts$/, ''), path])),
        output: {
          strictExecutionOrder: true,
          keepNames: true,
          entryFileNames: '[name].mjs',
          chunkFileNames: join('chunks', '[name]-[hash].mjs'),
          codeSplitting: {
            includeDependenciesRecursively: false,
            groups: [{ name: 'game', test: (id) => !entries.has(id) }],
          },
        },
      },
    },
  });
}
