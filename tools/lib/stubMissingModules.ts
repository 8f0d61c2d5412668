import { readFile } from 'node:fs/promises';
import type { Plugin } from 'vite';

const MARK = '\0stand-in:';

/**
 * Somebody's half-written feature must not keep everybody else from a picture: empty classes stand in for what it
 * imports and hasn't got yet.
 */
export const stubMissingModules: Plugin = {
  name: 'stand-ins',
  enforce: 'pre',
  async resolveId(request, importer, options) {
    if (!importer || !/^[#.]/.test(request)) return null;
    const found = await this.resolve(request, importer, { ...options, skipSelf: true }).catch(() => null);
    if (found) return found;
    console.warn(`Missing: ${request}, which ${importer} imports`);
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
