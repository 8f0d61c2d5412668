import { join } from 'node:path';
import type { Plugin } from 'vite';
import { hashOf } from '../../lib/cached';
import { pathsBelow, readText } from '../../lib/files';
import { ClassFinder } from '../../ui/classes';
import { layoutClassCode, layoutClassName } from '../../ui/layout';
import type { Specimen } from './specimens';

const FOLDER = join(import.meta.dirname, 'made');
const ENTRY = 'made/all.ts';

/** Creates a Vite plugin that adds the specimens (reusable layouts with sample content) to the client. */
export async function specimenPlugin(specimens: readonly Specimen[]): Promise<Plugin> {
  const finder = ClassFinder.read();
  const modules = new Map<string, string>();
  for (const { name, scene } of specimens) {
    modules.set(join(FOLDER, `${name}.ts`), await layoutClassCode(`specimen/${name}`, scene, finder));
  }
  const rows = specimens.map(
    ({ name, role }) =>
      `  ${name}: () => import('./${name}').then((m) => pose('${name}', '${role}', m.${layoutClassName(name)})),`,
  );
  modules.set(
    join(FOLDER, 'all.ts'),
    `import { pose } from '../page';\nconst poses = {\n${rows.join('\n')}\n};\nwindow.pose = (name) => poses[name]();`,
  );
  const posing = pathsBelow('tools/shot/frames', /\.ts$/).map(readText);
  return {
    // Builds are cached by the names of their plugins: the hash starts a new build when the added code changes.
    name: `specimens-${hashOf(...modules.values(), ...posing)}`,
    enforce: 'pre',
    transformIndexHtml: {
      order: 'pre',
      handler: (html) => html.replace('</body>', `<script type="module" src="/${ENTRY}"></script></body>`),
    },
    resolveId(request, importer = '') {
      if (request.endsWith(ENTRY)) return join(FOLDER, 'all.ts');
      const path = join(importer, '..', `${request}.ts`);
      return request.startsWith('./') && modules.has(path) ? path : null;
    },
    load: (id) => modules.get(id) ?? null,
  };
}
