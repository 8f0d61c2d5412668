import { readFile } from 'node:fs/promises';
import type { Plugin } from 'vite';

const MARK = '\0stand-in:';

/** Vite plugin that replaces missing modules by empty classes, so that unfinished features don't stop screenshots. */
export const stubMissingModules: Plugin = {
  name: 'stand-ins',
  enforce: 'pre',
  async resolveId(request, importer, options) {
    if (!importer || !/^[#.]/.test(request)) return null;
    const found = await this.resolve(request, importer, { ...options, skipSelf: true }).catch(() => null);
    if (found) return found;
    console.warn(`${importer} imports ${request}, which does not exist. Using empty classes instead.`);
    return `${MARK}${request}|${importer}`;
  },
  async load(id) {
    if (!id.startsWith(MARK)) return null;
    const [request = '', importer = ''] = id.slice(MARK.length).split('|');
    const source = await readFile(importer, 'utf8');
    const names = [...source.matchAll(/import \{([^}]*)\} from '([^']+)'/g)]
      .filter(([, , from]) => from === request)
      .flatMap(([, list = '']) => list.split(','))
      .map((name) => name.trim().split(' as ')[0]!)
      .filter((name) => name && !name.startsWith('type '));
    return names.map((name) => `export class ${name} {}`).join('\n');
  },
};
